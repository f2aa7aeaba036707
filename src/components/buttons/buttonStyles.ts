/*
 * Builds the style tables for panels, button bodies and button labels, keyed by class name.
 * `componentStyle` can merge the entries in the order of `xClass` after `defaultStyle`, so an
 * entry holds only what differs from the styles before it, and the order of the names decides
 * conflicts. The colour maps become one-property styles through `createColorStyles` and are spread
 * into the tables first, so a later key of the same name would replace a colour entry as a whole.
 */
import type { TextStyle } from 'react-native';

import type { StyleTable } from '../classStyles';
import { Theme } from '../theme/Theme';

/**
 * Read once when the module loads, so a later change of the theme's colours doesn't reach the
 * tables.
 */
const { brand } = Theme.Colors;
/**
 * Spread first in the styles that use it, so that their own keys win.
 */
const removeShadow = Theme.Shadows.noShadow;

/**
 * All three keys are needed: styles merge key by key, so `padding: 0` alone would leave the
 * horizontal 15 and vertical 12.5 of `defaultStyle` in force.
 */
const noPadding = { padding: 0, paddingHorizontal: 0, paddingVertical: 0 };
/**
 * A minimum height instead of a fixed one lets the button grow with a longer label.
 */
const largeButton = { ...removeShadow, minHeight: 48, paddingVertical: 6, flexDirection: 'column' } satisfies TextStyle;
/**
 * Sets each corner because a corner's own radius wins over `borderRadius`, which is 150 in
 * `defaultStyle`. Spread it before the rounded corners: `btn002Left` then gets 20 at the top left
 * and 0 elsewhere.
 */
const squareCorners = {
  borderTopLeftRadius: 0,
  borderTopRightRadius: 0,
  borderBottomLeftRadius: 0,
  borderBottomRightRadius: 0,
};
/**
 * Two of these fill a row, as 2 × 50% = 100%, so a horizontal margin on either would exceed it.
 */
const halfWidthButton = {
  ...largeButton,
  width: '50%',
  paddingHorizontal: 16,
  // Both buttons of a row get the same height, even if one label needs more lines.
  alignSelf: 'stretch',
} satisfies TextStyle;
/**
 * Sets its own background, so a colour class must follow it: `['filter', 'filterSelected']` gives
 * `brand.purple`, the reverse order `brand.default`.
 */
const filter: TextStyle = {
  ...removeShadow,
  paddingVertical: 0,
  minWidth: 60,
  height: 30,
  backgroundColor: brand.default,
  paddingHorizontal: 10,
};

const backgrounds = {
  primary: brand.primary,
  filterSpecial: brand.primary,
  secondary: brand.white,
  white: brand.white,
  secondaryLight: brand.lightest,
  grey: brand.default,
  inlineSelected: brand.default,
  optionSelected: brand.lighter,
  filterSelected: brand.purple,
  warning: brand.warning,
  error: brand.error,
  success: brand.success,
  btnDisabled: brand.ghostBlue,
  ghostBlue: brand.ghostBlue,
  ghostRed: brand.ghostRed,
  green: brand.mountainGreen,
  purple: brand.purple,
  crimson: brand.crimson,
  gray200: brand.gray200,
  gray100: brand.gray100,
  transparent: 'transparent',
};

/**
 * The names start with `border` because both colour maps go into one table, where a second
 * `crimson` would replace the background of that name. These styles set no width. `border` does,
 * but must come earlier in `xClass`, or its grey replaces the colour.
 */
const borderColors = {
  borderTranslucentPurple: brand.translucentPurple,
  borderCrimson: brand.crimson,
  borderGreen: brand.mountainGreen,
  borderGray100: brand.gray100,
  borderTranslucentBlue: brand.translucentBlue,
};

/** Creates one style for each colour: `{ primary: { color: '#1C9EF9' } }`. */
const createColorStyles = (property: keyof TextStyle, colors: Record<string, string>): StyleTable =>
  Object.fromEntries(Object.entries(colors).map(([name, color]) => [name, { [property]: color }]));

/**
 * Panels have a `defaultStyle` of their own, so they don't get the minimum width and centring of
 * buttons.
 */
export const panelStyles: StyleTable = {
  defaultStyle: { borderRadius: 15, padding: 15, backgroundColor: brand.dark, marginVertical: 2.5 },
  warning: { backgroundColor: 'blue' },
};

/** Styles by the names in `xClass`. The value `undefined` removes what an earlier name in `xClass` has set. */
export const buttonStyles: StyleTable = {
  ...createColorStyles('backgroundColor', backgrounds),
  ...createColorStyles('borderColor', borderColors),
  defaultStyle: {
    borderRadius: 150,
    paddingHorizontal: 15,
    paddingVertical: 12.5,
    minWidth: 150,
    maxWidth: '100%',
    minHeight: 30,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: brand.primary,
  },
  btn: {
    textAlign: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 0,
    minWidth: 88,
    minHeight: 24,
    marginVertical: 0,
  },
  btn001: {
    ...largeButton,
    width: '100%',
    paddingHorizontal: 48,
    ...squareCorners,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
  },
  btn002Left: { ...halfWidthButton, ...squareCorners, borderTopLeftRadius: 20 },
  btn002Right: { ...halfWidthButton, ...squareCorners, borderTopRightRadius: 20 },
  btn003: { minHeight: 24, paddingVertical: 2, paddingHorizontal: 16, minWidth: 88, borderRadius: 24 },
  btn004: { ...removeShadow, minHeight: 36, paddingVertical: 4, minWidth: 88, paddingHorizontal: 16, borderRadius: 36 },
  btn005Left: { ...halfWidthButton, paddingVertical: 4, ...squareCorners, borderBottomLeftRadius: 10 },
  btn005Right: {
    ...halfWidthButton,
    paddingVertical: 4,
    ...squareCorners,
    borderTopLeftRadius: 10,
    borderBottomRightRadius: 10,
  },
  btn006: {
    marginVertical: 0,
    backgroundColor: brand.purple,
    height: 24,
    minHeight: 24,
    width: '100%',
    paddingHorizontal: 16,
    paddingVertical: 0,
    borderRadius: 0,
  },
  btn007: {
    marginVertical: 0,
    minHeight: undefined,
    height: 36,
    width: '100%',
    paddingHorizontal: 16,
    paddingVertical: 0,
    ...squareCorners,
    borderBottomLeftRadius: 6,
    borderBottomRightRadius: 6,
  },
  btn008: {
    marginVertical: 0,
    backgroundColor: brand.crimson,
    minHeight: 48,
    width: '100%',
    paddingHorizontal: 20,
    paddingVertical: 0,
  },
  small: { minWidth: 90, paddingVertical: 7 },
  inline: { minWidth: 120, alignSelf: 'flex-start' },
  smallMinWidth: { minWidth: 80 },
  smallestMinWidth: { minWidth: 60 },
  noMinWidth: { minWidth: undefined },
  bookbutton: { width: '100%' },
  circle: { ...noPadding, minWidth: 0, maxHeight: 30, aspectRatio: 1 },
  circleBig: { ...noPadding, minWidth: 0, width: 50, maxHeight: 50, aspectRatio: 1 },
  option: { backgroundColor: brand.white, minWidth: 90, alignSelf: 'flex-start', paddingVertical: 10 },
  filter,
  horizontalSpace: { marginHorizontal: 10 },
  marginB10: { marginBottom: 10 },
  paddingSmall: { paddingHorizontal: 8 },
  flex: { flex: 1 },
  flexGrow: { flexGrow: 1 },
  noshadow: removeShadow,
  disabled: { opacity: 0.5 },
  border: { borderWidth: 1, borderColor: brand.gray200 },
};

/**
 * `satisfies` keeps the literal type `'700'`. As a plain `string` it wouldn't fit `TextStyle`.
 */
const bold = { fontWeight: '700' } satisfies TextStyle;
const createUppercaseStyle = (fontSize: number): TextStyle => ({ ...bold, fontSize, textTransform: 'uppercase' });
/**
 * The key must be present with the value `undefined`: `Object.assign` then overwrites `uppercase`
 * from `defaultStyle`, and `componentStyle` drops the empty property.
 */
const noTextTransform = { textTransform: undefined };

/**
 * `white`, `crimson`, `purple`, `gray200` and `gray100` are also backgrounds of the same colour.
 * Give such a name to the label or to the body, not to both, or the text can't be seen.
 */
const labelColors = {
  primary: brand.white,
  white: brand.white,
  secondary: brand.primary,
  black: brand.black,
  inlineSelected: brand.black,
  crimson: brand.crimson,
  greenText: '#089759',
  gray200: brand.gray200,
  gray100: brand.gray100,
  purple: brand.purple,
};

/**
 * `small` changes only the size and keeps the bold capitals. `['Button2', 'small']` results in
 * size 14, the reverse order in 13.
 */
export const labelStyles: StyleTable = {
  ...createColorStyles('color', labelColors),
  defaultStyle: { ...createUppercaseStyle(16), color: brand.white, textAlign: 'center' },
  Button1: createUppercaseStyle(15),
  Button2: createUppercaseStyle(13),
  Button3: createUppercaseStyle(12),
  Button4: createUppercaseStyle(13),
  small: { fontSize: 14 },
  filter: { fontSize: 14, color: brand.black },
  filterSpecial: { ...bold, color: brand.white },
  _bold: bold,
  secondaryLight: { color: brand.black, ...noTextTransform },
  inline: { color: brand.light, ...noTextTransform },
  option: { color: brand.black, ...noTextTransform },
  nocaps: noTextTransform,
  titleCase: { textTransform: 'capitalize' },
  underlined: { textDecorationLine: 'underline' },
  // White text, as on an enabled button, has too little contrast on the pale blue of a disabled button.
  disabled: { color: brand.black, opacity: 0.7 },
};
