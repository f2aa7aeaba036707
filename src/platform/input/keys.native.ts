/** A phone moves among the rows by itself, with a keyboard as with a screen reader. */
export const arrowKeys = (_turn: (step: number) => void): object => ({});
export const sliderKeys = (_turn: (step: number) => void): object => ({});
