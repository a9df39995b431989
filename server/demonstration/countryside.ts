/*
 * Keeps the villages and their farmers in a compact text and unfolds that text into one record per
 * person. The order of zones, villages and names matters: growers are numbered in this order when
 * they are registered, and their phone numbers, birth dates and plots follow from the number.
 */
import type { Position } from '@/domain'

export interface Neighbour {
  firstName: string
  lastName: string
  isWoman: boolean
  plots: number
}

interface Settlement {
  name: string
  position: Position
  /** Its cocoa farmers. An asterisk marks the women, a number those with several plots. */
  farmers: string
}

/** The villages around the facility, by zone. */
export const zones: Record<string, Settlement[]> = {
  A: [
    {
      name: 'Akomnyada',
      position: [11.4731, 3.5484],
      farmers: 'Bernard Abega, *Cécile Ngono, Joseph Essomba, *Agnès Biloa, Pierre Owona',
    },
    {
      name: 'Ngallan',
      position: [11.5442, 3.5628],
      farmers: 'Luc Mvondo, *Marthe Eyenga, Emmanuel Zoa, *Rose Nkodo, André Tsala',
    },
    {
      name: 'Obeck',
      position: [11.5268, 3.4791],
      farmers: '*Pauline Messina, Jean Bikele, Alain Onana, *Thérèse Manga, Simon Ateba',
    },
  ],
  B: [
    {
      name: 'Nkolnlong',
      position: [11.4119, 3.4987],
      farmers: 'Gaston Mballa, *Odile Ndzana, Roger Belinga, *Lucie Amougou, Denis Ekani',
    },
    {
      name: 'Mekomo',
      position: [11.4433, 3.4372],
      farmers: '*Hortense Bella, Marcel Elanga, Félix Nanga, *Irène Mengue, Vincent Awono',
    },
    {
      name: 'Fakélé',
      position: [11.5896, 3.4412],
      farmers: 'Thomas Enama, *Solange Okala, Victor Noah 3, *Brigitte Assiga, Hervé Ombolo 2',
    },
  ],
  C: [
    {
      name: 'Zamakoé',
      position: [11.6238, 3.5347],
      farmers: '*Delphine Abomo, Robert Minkoulou, Guy Essama, *Colette Medou, Benoît Zang',
    },
    {
      name: 'Nkolyem',
      position: [11.6409, 3.4869],
      farmers: 'Étienne Ondoa, *Jacqueline Abena, Charles Menye, *Monique Ebanga, Norbert Ayissi',
    },
  ],
}

export function farmersOf({ farmers }: Settlement): Neighbour[] {
  return farmers.split(', ').map(entry => {
    // An entry ending in " 3" splits into three parts and gives 3 plots; one with two parts falls
    // back to 1. Single spaces must separate the parts, and a name of three words would push its
    // last word into plots, where Number makes NaN of it.
    const [firstName = '', lastName = '', plots = 1] = entry.replace('*', '').split(' ')
    return { firstName, lastName, isWoman: entry.startsWith('*'), plots: Number(plots) }
  })
}
