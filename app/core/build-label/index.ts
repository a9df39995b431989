export { BuildLabelProvider, useLogoBuildLabel } from './BuildLabelProvider'
export { APP_VERSION, BUILD_LABEL, HAS_BUILD_LABEL, VERSION_LABEL } from './buildLabel'
