export { VerticalSlider } from './VerticalSlider'
export { Wheels } from './Wheels'
