/*
 * Checks the computed parts of the theme: sizes from the window width, opacity digits, merged
 * styles, the order of the colour groups and the style modifiers. Most cases are tables of inputs
 * with the expected result last.
 */
import { Dimensions } from 'react-native';

import { Colors } from './Colors';
import { decimalToHex, spreadStyle, typeStyles } from './styleFunctions';
import { VW } from './Typography';

it.each([
  [null, 36, 320, 36],
  [null, 36, 480, 36],
  [4.25, 16, 360, 16],
  [5.8, 18, 360, 20.88],
  [5.8, 18, 400, 18],
])('VW(%s, %s) on a window with the width %s is %s', (widthPercentage, minSize, width, expectedSize) => {
  const window = { width, height: 740, scale: 2, fontScale: 1 };
  // `VW` asks for the window at each call, so replacing `get` here is enough.
  jest.spyOn(Dimensions, 'get').mockReturnValue(window);
  expect(VW(widthPercentage, minSize)).toBeCloseTo(expectedSize);
});

// 0.5 * 255 is 127.5, cut to 127, which is 7f. Opacities outside 0 to 1 give 00.
it.each([
  [0, '00'],
  [0.5, '7f'],
  [1, 'ff'],
  [1.2, '00'],
  [-0.1, '00'],
])('converts the opacity %s to the hex digits %s', (opacity, hexDigits) => {
  expect(decimalToHex(opacity)).toBe(hexDigits);
});

it('merges a list of styles into one object and returns null unchanged', () => {
  expect(spreadStyle([{ color: 'red' }, { color: 'blue', flex: 1 }])).toEqual({ color: 'blue', flex: 1 });
  expect(spreadStyle(null)).toBeNull();
});

it('lets later groups of colours override earlier ones', () => {
  expect(Colors.text.light).toBe('#B5BEC2');
  expect(Colors.brand.rgbBlack).toBe('#000000');
});

// With the height 30, "pilled" gives 30 * 2 / 3 = 20. "big" is neither a known radius nor a
// number, so the default 10 applies.
it.each([
  ['radius-round-7', { borderRadius: 7 }],
  ['radius-round-small', { borderRadius: 3 }],
  ['radius-round-big', { borderRadius: 10 }],
  ['radius-pilled', { borderRadius: 20 }],
  ['radius-circle', { borderRadius: 30, width: 30 }],
  ['fill-outline', { color: 'red', borderColor: 'red', backgroundColor: 'transparent' }],
  ['display-full', { alignSelf: 'stretch', width: 'auto' }],
  ['shadow-big', {}],
])('applies the modifier %s as %o', (modifier, expectedChange) => {
  const style = { height: 30, backgroundColor: 'red' };
  // `typeStyles` changes its argument, so it gets a copy and `style` stays intact for the
  // comparison.
  expect(typeStyles([modifier], { ...style })).toEqual({ ...style, ...expectedChange });
});
