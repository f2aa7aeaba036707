/** A phone moves among the rows by itself, with a keyboard as with a screen reader. */
export const getArrowKeyProps = (_turn: (step: number) => void): object => ({});
export const getSliderKeyProps = (_turn: (step: number) => void): object => ({});
