import { Dimensions } from 'react-native';

/** The page gives the body the same limit. */
const widest = 430;

const narrowed = <Size extends { width: number }>(size: Size): Size =>
  size.width > widest ? { ...size, width: widest } : size;

// In a wide window the app is a column. Packages ask for the window's size too, so the answer changes at its source.
const { get, addEventListener } = Dimensions;
Dimensions.get = (name) => narrowed(get.call(Dimensions, name));
Dimensions.addEventListener = (type: 'change', listener: (sizes: object) => void) =>
  addEventListener.call(Dimensions, type, () =>
    listener({ window: Dimensions.get('window'), screen: Dimensions.get('screen') }),
  );

/** How far from the window's left edge the app begins. */
export const getAppLeft = () => document.body.getBoundingClientRect().left;
