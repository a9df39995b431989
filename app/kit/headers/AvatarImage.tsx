import { useState } from 'react'
import { Image, type ImageSourcePropType, type ImageStyle, type StyleProp } from 'react-native'
import { Debug } from '@/app/core/config'

type AvatarImageProps = { photoUrl?: string; placeholder: ImageSourcePropType; style?: StyleProp<ImageStyle> }

/** A person's photo, or the placeholder while there is none that can be loaded. */
export function AvatarImage({ photoUrl, placeholder, style }: AvatarImageProps) {
  const [failedUrl, setFailedUrl] = useState<string>()
  const url = photoUrl && photoUrl !== failedUrl ? photoUrl : undefined
  return (
    <Image
      // A new address gets a new view: the former person's photo must not stay while it loads.
      key={url ?? 'placeholder'}
      source={url ? { uri: url } : placeholder}
      onError={() => {
        Debug.log('AvatarImage', 'could not load', url)
        setFailedUrl(url)
      }}
      style={style}
    />
  )
}
