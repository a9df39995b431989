/*
 * Turns a batch's comments into display items and shows one of them as a card. toNoteItems
 * resolves the author's name through the function it is given and reduces the location to its
 * type. Order is kept as it comes.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import type { CDateTime, UserId } from '@/domain/kernel'
import type { BatchComment, BatchCommentId, BatchLocationType } from '@/domain/processing'
import { BatchRecordCard } from '../BatchRecordCard'
import { useBatchNotesCopy } from './useBatchNotesCopy'

export type BatchNoteItem = {
  id: BatchCommentId
  text: string
  postedAt: CDateTime
  /** Empty when nobody knows who it was. */
  authorName: string
  /** How far the batch was when it was posted. */
  locationType: BatchLocationType
}

/** What people posted, with their names. */
export const toNoteItems = (
  comments: readonly BatchComment[],
  getUserName: (userId: UserId) => string,
): BatchNoteItem[] =>
  comments.map(({ id, text, postedAt, userId, location }) => ({
    id,
    text,
    postedAt,
    authorName: getUserName(userId),
    locationType: location.type,
  }))

export function BatchNoteCard({ note, style }: { note: BatchNoteItem; style?: StyleProp<ViewStyle> }) {
  // Takes out the text and the date, which need their own handling. The rest, id, authorName and
  // locationType, is spread onto BatchRecordCard, so a field added to BatchNoteItem would be
  // passed there too.
  const { text, postedAt, ...card } = note
  return (
    <BatchRecordCard {...card} dateLabel={useBatchNotesCopy().noteDateLabel(postedAt)} style={style}>
      <Text variant="bodyLarge">{text}</Text>
    </BatchRecordCard>
  )
}
