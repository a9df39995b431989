/** Whether somebody can hold tags and codes out to this phone: the panel beside it, or a program that drives the browser. */
export const hasSurroundings = window !== window.top || navigator.webdriver
