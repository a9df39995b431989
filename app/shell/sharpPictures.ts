// A handset takes the pictures that fit its screen by itself.
export {}
