import { type Alert, alertQueue } from './alertQueue'

/** The browser has no alert with our own buttons: the alert host of the kit draws it. */
export const showAlert = (alert: Alert): Promise<number> => alertQueue.show(alert)
