import { act } from '@testing-library/react';

/**
 * Sets the width of the window in pixels. Call it for components that depend on the width: in tests, it is 0 by
 * default.
 */
export function setWindowWidth(width: number) {
  Object.defineProperty(document.documentElement, 'clientWidth', { value: width, configurable: true });
  act(() => void window.dispatchEvent(new Event('resize')));
}
