import type { TextStyle } from 'react-native';

import type { StyleTable } from '../classStyles';
import { Theme } from '../theme/Theme';

const { brand } = Theme.Colors;
const removeShadow = Theme.Shadows.noShadow;

const noPadding = { padding: 0, paddingHorizontal: 0, paddingVertical: 0 };
const bar = { ...removeShadow, minHeight: 48, paddingVertical: 6, flexDirection: 'column' } satisfies TextStyle;
const corners = (topLeft: number, topRight: number, bottomLeft: number, bottomRight: number): TextStyle => ({
  borderTopLeftRadius: topLeft,
  borderTopRightRadius: topRight,
  borderBottomLeftRadius: bottomLeft,
  borderBottomRightRadius: bottomRight,
});
// Beside one with a longer label it grows with that.
const half = { ...bar, width: '50%', paddingHorizontal: 16, alignSelf: 'stretch' } satisfies TextStyle;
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

const borderColors = {
  borderTranslucentPurple: brand.translucentPurple,
  borderCrimson: brand.crimson,
  borderGreen: brand.mountainGreen,
  borderGray100: brand.gray100,
  borderTranslucentBlue: brand.translucentBlue,
};

const each = (values: Record<string, string>, property: keyof TextStyle): StyleTable =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [name, { [property]: value }]));

export const panelStyles: StyleTable = {
  defaultStyle: { borderRadius: 15, padding: 15, backgroundColor: brand.dark, marginVertical: 2.5 },
  warning: { backgroundColor: 'blue' },
};

/** A property set to undefined takes back what an earlier style set. */
export const buttonStyles: StyleTable = {
  ...each(backgrounds, 'backgroundColor'),
  ...each(borderColors, 'borderColor'),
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
  btn001: { ...bar, width: '100%', paddingHorizontal: 48, ...corners(20, 20, 0, 0) },
  btn002Left: { ...half, ...corners(20, 0, 0, 0) },
  btn002Right: { ...half, ...corners(0, 20, 0, 0) },
  btn003: { minHeight: 24, paddingVertical: 2, paddingHorizontal: 16, minWidth: 88, borderRadius: 24 },
  btn004: { ...removeShadow, minHeight: 36, paddingVertical: 4, minWidth: 88, paddingHorizontal: 16, borderRadius: 36 },
  btn005Left: { ...half, paddingVertical: 4, ...corners(0, 0, 10, 0) },
  btn005Right: { ...half, paddingVertical: 4, ...corners(10, 0, 0, 10) },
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
    ...corners(0, 0, 6, 6),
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

const bold = { fontWeight: '700' } satisfies TextStyle;
const heavy = (fontSize: number): TextStyle => ({ ...bold, fontSize, textTransform: 'uppercase' });
const asWritten = { textTransform: undefined };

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

export const labelStyles: StyleTable = {
  ...each(labelColors, 'color'),
  defaultStyle: { ...heavy(16), color: brand.white, textAlign: 'center' },
  Button1: heavy(15),
  Button2: heavy(13),
  Button3: heavy(12),
  Button4: heavy(13),
  small: { fontSize: 14 },
  filter: { fontSize: 14, color: brand.black },
  filterSpecial: { ...bold, color: brand.white },
  _bold: bold,
  secondaryLight: { color: brand.black, ...asWritten },
  inline: { color: brand.light, ...asWritten },
  option: { color: brand.black, ...asWritten },
  nocaps: asWritten,
  titleCase: { textTransform: 'capitalize' },
  underlined: { textDecorationLine: 'underline' },
  // White at half strength cannot be read on the pale blue of a disabled button.
  disabled: { color: brand.black, opacity: 0.7 },
};
