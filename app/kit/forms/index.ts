export { checkPassword } from './checkPassword'
export { PasswordInput } from './PasswordInput'
export { TextField } from './TextField'
export { type FieldError, MISSING, useForm } from './useForm'
