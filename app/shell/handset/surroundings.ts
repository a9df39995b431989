// A handset has real ones.
export {}
