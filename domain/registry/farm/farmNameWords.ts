// Every device works a farm's name out anew from these lists, so a word that is added, moved or taken out renames farms.
// The words end up on printed notes: whichever three meet must be something a farmer likes to read.

export const ADJECTIVES = words(`
  able ample bold brave breezy bright brisk calm careful cheerful clever cosy crisp daring early earnest
  easy fair famous fine fresh friendly gentle glad glowing graceful grand happy hardy healthy helpful honest
  jolly joyful keen kind lively loyal lucky merry mighty modest neat noble patient peaceful polite prime
  proud quick quiet radiant ready rich robust royal shining steady strong sunny swift tidy warm wise
`)

export const COLOURS = words(`
  amber azure beige blue bronze cobalt copper coral cream crimson cyan emerald golden green indigo ivory
  jade lavender lilac lime magenta maroon mint olive orange pearl purple ruby scarlet silver teal violet
`)

export const ANIMALS = words(`
  antelope bee bison bulbul butterfly buzzard caracal cheetah cicada crane cricket curlew deer dolphin dove dragonfly
  eagle egret eland falcon finch firefly flamingo gazelle giraffe gull hare hawk heron hoopoe horse ibis
  impala kestrel kingfisher kite kudu ladybird lark leopard lion lynx marlin nightingale oriole oryx osprey otter
  owl panther parrot peacock pelican plover puma robin sparrow starling stork sunbird swallow tiger weaver zebra
`)

function words(text: string): string[] {
  return text.trim().split(/\s+/)
}
