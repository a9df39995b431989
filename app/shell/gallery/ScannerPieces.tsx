/*
 * Starts and stops the QR scanner and lists the codes it has read.
 */
import { useState } from 'react'
import { Text } from 'react-native-paper'
import { CustomButton } from '@/app/kit/buttons'
import { QRScanner } from '@/app/kit/scanner'
import { Section } from './Section'

export function ScannerPieces() {
  const [isActive, setIsActive] = useState(false)
  // Grows with each scan and is never emptied here, so codes read before a stop remain. Repeated
  // codes are kept.
  const [codes, setCodes] = useState<readonly string[]>([])
  return (
    <Section title="Scanner">
      <QRScanner isActive={isActive} onScan={code => setCodes([...codes, code])} />
      <Text>Codes: {codes.join(', ')}</Text>
      <CustomButton
        label={isActive ? 'Stop the camera' : 'Start the camera'}
        variant="secondary"
        onPress={() => setIsActive(!isActive)}
      />
    </Section>
  )
}
