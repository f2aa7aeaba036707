import { act } from '@testing-library/react';

/** Sets the width of the window in pixels. The default in tests is 0. */
export function setWindowWidth(width: number) {
  Object.defineProperty(document.documentElement, 'clientWidth', { value: width, configurable: true });
  act(() => void window.dispatchEvent(new Event('resize')));
}
