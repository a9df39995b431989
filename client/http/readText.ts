/** The text of an answer. Whoever wants to hear of each piece is called back when it comes. */
export async function readText(response: Response, onPiece?: () => void): Promise<string> {
  const reader = onPiece && response.body?.getReader()
  if (!reader) return response.text()
  const decoder = new TextDecoder()
  let text = ''
  for (;;) {
    const { done, value } = await reader.read()
    if (done) return text + decoder.decode()
    onPiece()
    text += decoder.decode(value, { stream: true })
  }
}
