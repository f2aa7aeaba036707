/*
 * Builds the table of text classes that `Text` looks up by the names in `xClass`. Four groups are
 * merged into it: the type scale, the legacy classes, modifiers that change single aspects, and
 * one class per text colour. The type of valid names is derived from the merged table, so a class
 * added to a group can be used in `xClass` without further changes.
 */
import type { TextStyle } from 'react-native';

import { Colors } from '../theme/Colors';
import { Typography, VW } from '../theme/Typography';

const { brand, text } = Colors;
const DDIN = Typography.TypeFaces.DDIN;

/**
 * `satisfies` checks the style but keeps the literal type `'underline'`. A plain object would
 * widen it to `string`, which doesn't fit into a `TextStyle`.
 */
const underline = { textDecorationLine: 'underline' } satisfies TextStyle;
const uppercase = { textTransform: 'uppercase' } satisfies TextStyle;
const italic = { fontStyle: 'italic' } satisfies TextStyle;
const bold = { fontWeight: '700' } satisfies TextStyle;

/**
 * Later styles override earlier ones and the defaults. `CodeDisplay` starts with DDIN and gray900,
 * for example, and ends up with RobotoMono and crimson. The target is a new object, so shared
 * parts such as `bold` aren't modified.
 */
const createStyle = (fontSize: number, ...otherStyles: TextStyle[]): TextStyle =>
  Object.assign({ fontFamily: DDIN, color: text.gray900, fontSize }, ...otherStyles);

/**
 * Each of these classes sets a colour, so a colour class has to follow it in `xClass`. `['Body3',
 * 'gray400']` gives gray text of size 14, while the reverse order gives gray900.
 */
const typeScale = {
  Headline: createStyle(36, bold),
  Headline3: createStyle(24, bold),
  Title1: createStyle(20, bold),
  Title2: createStyle(20),
  Title3: createStyle(17, bold),
  Title4: createStyle(17),
  Body1: createStyle(16),
  Body2: createStyle(16, bold),
  Body3: createStyle(14),
  Body4: createStyle(14, italic),
  Body5: createStyle(14, bold),
  Body6: createStyle(14),
  Paragraph1: createStyle(16, { lineHeight: 21 }),
  Paragraph2: createStyle(14, { lineHeight: 20 }),
  Hyperlink1: createStyle(16, underline, { lineHeight: 16 }),
  Hyperlink2: createStyle(16, bold, underline),
  Hyperlink3: createStyle(14, underline),
  Hyperlink4: createStyle(14, italic, underline),
  Hyperlink5: createStyle(20, underline),
  Hyperlink6: createStyle(14, bold, underline),
  Label1: createStyle(12),
  Label2: createStyle(12, bold),
  Button1: createStyle(15, bold, uppercase),
  Button2: createStyle(13, bold, uppercase, { textAlign: 'center' }),
  Button3: createStyle(12, bold, uppercase),
  Button4: createStyle(13, bold, uppercase, underline),
  Button5: createStyle(14, bold),
  Placeholder: createStyle(16, { color: text.gray400 }),
  CodeDisplay: createStyle(16, bold, { fontFamily: Typography.TypeFaces.RobotoMono, color: text.crimson }),
};

/**
 * Sets no `fontFamily`, so these classes keep the default font that `createTextStyle` puts first.
 */
const createLegacyStyle = (
  fontWeight: '400' | '500' | '700',
  fontSize: number,
  color: string = text.black,
): TextStyle => ({
  fontWeight,
  fontSize,
  color,
});

/**
 * A separate constant, because `legacyClasses` refers to these entries and an object literal can't
 * refer to its own properties. Its aliases share the same objects: a change to `_headerBold` also
 * changes `h1` and `pageTitleBig`.
 */
const legacyBaseClasses = {
  _displayBold: createLegacyStyle('700', 31),
  _headerBold: createLegacyStyle('700', 23),
  _headerMedium: createLegacyStyle('500', 23),
  _titleBold: createLegacyStyle('700', 20),
  _titleMedium: createLegacyStyle('500', 20),
  _titleRegular: createLegacyStyle('400', 20),
  _subheadBold: createLegacyStyle('700', 17),
  _subheadMedium: createLegacyStyle('500', 17),
  _subheadRegular: createLegacyStyle('400', 17),
  _bodyMedium: createLegacyStyle('500', 14),
  _bodyRegular: createLegacyStyle('400', 14),
  _minimumTextRegular: createLegacyStyle('400', 11, text.light),
};

/**
 * `label` extends this style with a bottom margin, so changes here affect both classes.
 */
const label2: TextStyle = { ...createLegacyStyle('500', VW(3.45, 14), text.label), ...uppercase };

/** Text classes from an older design that some screens still use. */
const legacyClasses = {
  ...legacyBaseClasses,
  headerTitle: legacyBaseClasses._displayBold,
  h1: legacyBaseClasses._headerBold,
  pageTitleBig: legacyBaseClasses._headerBold,
  h2: createLegacyStyle('500', 23, text.white),
  headerMedium: legacyBaseClasses._titleBold,
  tabButtonTitle: legacyBaseClasses._minimumTextRegular,
  defaultStyle: { fontSize: VW(4.25, 16), color: text.default } satisfies TextStyle,
  pageTitle: { fontWeight: '500', fontSize: VW(13.33, 51) } satisfies TextStyle,
  pageTitleMedium: { fontWeight: '500', fontSize: VW(8, 31) } satisfies TextStyle,
  headerLarger: { ...bold, fontSize: VW(5.8, 24) },
  header: { ...bold, fontSize: VW(4.8, 19) },
  subHeader: { fontWeight: '500', color: text.label } satisfies TextStyle,
  label: { ...label2, marginBottom: 10 },
  label2,
  small: { fontSize: VW(3.45, 14) },
  tiny: { fontSize: VW(2.92, 12) },
  paragraph: { lineHeight: VW(5.8, 24) },
  subHeaderParagraph: { marginTop: 10, lineHeight: VW(5.32, 21) },
  smallParagraph: { lineHeight: VW(4.26, 17) },
  primaryHeavyUnderlined: { fontWeight: '500', color: brand.primary, ...underline } satisfies TextStyle,
  primaryMedium: { fontWeight: '500', color: brand.primary } satisfies TextStyle,
  italicRed: { fontWeight: '500', color: text.error, ...italic } satisfies TextStyle,
  pillWhite: {
    fontWeight: '500',
    fontSize: VW(3.45, 14),
    lineHeight: VW(3.45, 13),
    color: text.black,
    backgroundColor: 'white',
    paddingHorizontal: 8,
    paddingTop: 5,
    paddingBottom: 2,
    borderRadius: 50,
    textAlign: 'center',
    ...uppercase,
  } satisfies TextStyle,
};

/**
 * None of these set a font size or text colour, so they can follow any other class without undoing
 * those. `uppercase` and `textCapitalize` set the same property, so the later one wins.
 */
const modifiers = {
  bold,
  medium: { fontWeight: '500' } satisfies TextStyle,
  italic,
  uppercase,
  underline,
  textCapitalize: { textTransform: 'capitalize' } satisfies TextStyle,
  textCenter: { textAlign: 'center' } satisfies TextStyle,
  textRight: { textAlign: 'right' } satisfies TextStyle,
  mb10: { marginBottom: 10 },
  // Without `minWidth`, a long word would overlap the views beside it in a browser.
  flex: { flex: 1, minWidth: 0 },
  flexShrink: { flexShrink: 1, minWidth: 0 },
  whiteShadow: { textShadowColor: '#fff', textShadowOffset: { height: 1, width: 0 }, textShadowRadius: 1 },
};

/**
 * Some names share a colour, but similar names can differ: `green` isn't `greenColor`, which
 * equals `mountainGreen`, and `errorColor` is crimson while `error` has its own colour.
 */
const colors = {
  darkText: text.default,
  rgbBlack: brand.rgbBlack,
  whiteColor: text.white,
  white: text.white,
  labelColor: text.label,
  linkColor: text.notif,
  error: text.error,
  errorLight: text.errorLight,
  errorColor: text.crimson,
  crimson: text.crimson,
  darkCrimson: text.darkCrimson,
  crimsonLight: text.crimsonLight,
  watermelon: text.watermelon,
  basketball: text.basketball,
  azure: text.azure,
  gray100: text.gray100,
  gray200: text.gray200,
  gray400: text.gray400,
  gray600: text.gray600,
  dodgerblue: text.dodgerblue,
  dodgerBlue: text.dodgerblue,
  green: text.green,
  greenColor: text.mountainGreen,
  mountainGreen: text.mountainGreen,
  orangeColor: text.carrotOrange,
  carrotOrange: text.carrotOrange,
  purpleColor: text.purple,
  purple: text.purple,
  mustard: text.mustard,
  jungleGreen: text.jungleGreen,
  darkOrange: text.darkOrange,
};

/**
 * Wraps each colour in a style, so that `azure: text.azure` becomes `azure: { color: text.azure
 * }`.
 */
const colorClassEntries = Object.entries(colors).map(([name, color]) => [name, { color }]);
/**
 * `Object.fromEntries` loses the property names in its type. The assertion restores them, because
 * `TextClass` is derived from them.
 */
const colorClasses = Object.fromEntries(colorClassEntries) as Record<keyof typeof colors, { color: string }>;

/**
 * If two groups had a class of the same name, the later group would silently win, so keep the
 * names distinct across groups.
 */
const allClasses = { ...typeScale, ...legacyClasses, ...modifiers, ...colorClasses };

export type TextClass = keyof typeof allClasses;
/**
 * The annotation gives every class the same type, so code that looks up a class by a variable name
 * can read any text property.
 */
export const textClasses: Record<TextClass, TextStyle> = allClasses;
