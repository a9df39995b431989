export { type Capture, createCapture } from './createCapture'
