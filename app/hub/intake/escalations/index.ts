export { HubEscalationResolveScreen } from './HubEscalationResolveScreen'
export { HubEscalationScreen } from './HubEscalationScreen'
