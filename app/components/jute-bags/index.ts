export { gramsToKgInput, kgToGrams, limitKgInput } from './kilogramInput'
export { type JuteBagLocation, useJuteBagLabels, wrappableLabelNumber } from './useJuteBagLabels'
