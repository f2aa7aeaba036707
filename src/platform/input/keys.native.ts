// Phones support keyboards and screen readers for these controls without extra props.

export const getArrowKeyProps = (_onStep: (step: number) => void): object => ({});
export const getSliderKeyProps = (_onStep: (step: number) => void): object => ({});
