/*
 * Asks for a text about a batch in a sheet and hands it to whoever opened it. The controller
 * carries the type of prompt in and the text out; the type changes the wording and nothing else,
 * so what is done with the text is up to the caller.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { TextField } from '@/app/kit/forms'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'

/**
 * Value and type share this name: BatchPromptType.AddNote is a string, and BatchPromptType as a
 * type is the union of both strings.
 */
export const BatchPromptType = { AddNote: 'addNote', MarkDomestic: 'markDomestic' } as const
export type BatchPromptType = (typeof BatchPromptType)[keyof typeof BatchPromptType]

type Controller = ModalController<{ type: BatchPromptType }, string>

export const useBatchPromptDialogController = (): Controller => useModalController()

/** Answers with what somebody has to say about a batch. */
export function BatchPromptDialog({ controller }: { controller: Controller }) {
  return (
    <FormSheet controller={controller}>
      {(data, onAnswer) => <PromptForm type={data.type} onAnswer={onAnswer} />}
    </FormSheet>
  )
}

/**
 * Cancelling answers without a text, which callers have to tell from a real answer.
 */
function PromptForm({ type, onAnswer }: { type: BatchPromptType; onAnswer: (text?: string) => void }) {
  const copy = useBatchPromptDialogCopy(type)
  const [typed, setTyped] = useState('')
  // Check and answer use the trimmed text, while the field keeps what was typed: "  Turned " is
  // answered as "Turned", and blanks alone leave the confirm button disabled.
  const text = typed.trim()
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.titleLabel} />
      <TextField multiline placeholder={copy.placeholderLabel} value={typed} onChangeText={setTyped} />
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={() => onAnswer()} />
        <CustomButton label={copy.confirmCtaLabel} isDisabled={text === ''} onPress={() => onAnswer(text)} />
      </ButtonRow>
    </View>
  )
}

const useBatchPromptDialogCopy = (type: BatchPromptType) => {
  // Anything but MarkDomestic gets the wording for a note, so a further type needs its own case
  // here.
  const prompt = type === BatchPromptType.MarkDomestic ? 'markDomesticPrompt' : 'addNotePrompt'
  return {
    titleLabel: t(`hub.batchProgress.${prompt}.title`),
    placeholderLabel: t(`hub.batchProgress.${prompt}.placeholder`),
    confirmCtaLabel: t(`hub.batchProgress.${prompt}.confirmCta`),
    cancelCtaLabel: t('common.cancel'),
  }
}

const styles = StyleSheet.create({ form: { gap: styleTokens.spacing.md } })
