/**
 * Wraps timer and frame callbacks in promises that callers can await.
 */
export const wait = (milliseconds: number) => new Promise<undefined>((resolve) => setTimeout(resolve, milliseconds));

export const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve));
