import { act } from '@testing-library/react';

/** Gives the window a width, for what sizes itself by it: in a test it has none. */
export function setWindowWidth(width: number) {
  Object.defineProperty(document.documentElement, 'clientWidth', { value: width, configurable: true });
  act(() => void window.dispatchEvent(new Event('resize')));
}
