import { showAlert } from '@/app/platform/alerts'

/** Says something that waits for an "OK". */
export const tell = (title: string, message = '') => void showAlert({ title, message, buttons: ['OK'] })
