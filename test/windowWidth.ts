import { act } from '@testing-library/react';

/** Sets the width of the window in pixels, which is 0 by default in tests. */
export function setWindowWidth(width: number) {
  Object.defineProperty(document.documentElement, 'clientWidth', { value: width, configurable: true });
  act(() => void window.dispatchEvent(new Event('resize')));
}
