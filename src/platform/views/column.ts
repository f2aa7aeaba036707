import { Dimensions } from 'react-native';

/** Equals the `max-width` of the body in `public/index.html`. */
const maxAppWidth = 430;

const limitWidth = <Size extends { width: number }>(size: Size): Size =>
  size.width > maxAppWidth ? { ...size, width: maxAppWidth } : size;

// In a wide browser window, the app is a column in the middle. Packages read the window's size from `Dimensions`, so
// `Dimensions` has to return the size of the column.
const { get: originalGet, addEventListener: originalAddEventListener } = Dimensions;
Dimensions.get = (name) => {
  const originalSize = originalGet.call(Dimensions, name);
  return limitWidth(originalSize);
};
Dimensions.addEventListener = (type: 'change', listener: (dimensions: object) => void) => {
  // The event contains the width of the whole browser window. `Dimensions.get` returns the width of the app's column.
  const handleChange = () => listener({ window: Dimensions.get('window'), screen: Dimensions.get('screen') });
  return originalAddEventListener.call(Dimensions, type, handleChange);
};

export const getAppOffsetLeft = () => document.body.getBoundingClientRect().left;
