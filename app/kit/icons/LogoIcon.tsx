import { Circle, G, Path } from 'react-native-svg'
import { Drawing, type IconProps } from './Drawing'

/** A cocoa pod and the name. Nothing stands below 55: the header prints the build there. */
export const LogoIcon = (icon: IconProps) => (
  <Drawing artwork={{ viewBox: '0 0 202 66', size: [202, 66], color: '#4F2A13' }} icon={icon}>
    <G transform="rotate(32 22 33)">
      <Path d="M22 10.5c4.3 9.5 4.3 35.5 0 45-4.3-9.5-4.3-35.5 0-45Z" />
      <Path d="M25.5 11c15 8.5 15 35.5 0 44 5-11.5 5-32.5 0-44ZM18.5 11c-15 8.5-15 35.5 0 44-5-11.5-5-32.5 0-44Z" />
    </G>
    <G fill="none" stroke="currentColor" strokeWidth={6} strokeLinecap="round" strokeLinejoin="round">
      <Path d="M57 14.5h26M70 14.5V44" />
      <Circle cx={99} cy={33} r={11} />
      <Path d="M110 22v22M122 22v29.5" />
      <Circle cx={133} cy={33} r={11} />
      <Path d="M155 44V22M155 33c0-7 4.5-11 11-11" />
      <Circle cx={184} cy={33} r={11} />
    </G>
  </Drawing>
)
