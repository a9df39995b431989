import { ADJECTIVES, ANIMALS, COLOURS } from './farmNameWords'
import { textHash } from './textHash'

const LISTS = [ADJECTIVES, COLOURS, ANIMALS]

export const FarmNameGenerator = {
  /** Three capitalised words, always the same for one farmer and plot: "Brave Green Heron". */
  generateRandom(farmerId: string, plotId: string): string {
    let seed = textHash(farmerId + plotId)
    const pick = (list: string[]) => {
      const word = list[seed % list.length] as string
      seed = Math.floor(seed / list.length)
      return word[0]?.toUpperCase() + word.slice(1)
    }
    return LISTS.map(pick).join(' ')
  },
}
