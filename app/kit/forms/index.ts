export { checkPassword } from './checkPassword'
export { PasswordInput } from './PasswordInput'
export { multilineInputContent, TextField } from './TextField'
export { type FieldError, MISSING, useForm } from './useForm'
