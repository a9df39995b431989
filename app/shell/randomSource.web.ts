// A browser has random bytes of its own.
export {}
