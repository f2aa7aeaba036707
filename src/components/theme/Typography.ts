/*
 * Defines the text styles of the app and the functions that derive sizes from the window. The
 * styles call `VW` once, while the module loads, and take their colours from `Colors`, which must
 * therefore be loaded first. The exported functions read the window at each call instead.
 */
import { Dimensions, PixelRatio, type TextStyle } from 'react-native';

import { Colors } from './Colors';
import { TypeFaces } from './typeFaces';

const REFERENCE_WIDTH = 376;

/**
 * On windows narrower than `REFERENCE_WIDTH`, returns the given percentage of the window's width, but at least
 * `minSize`. On all other windows, returns `minSize`.
 */
export function VW(widthPercentage: number | null, minSize: number): number {
  // Read at each call, so that a call after a rotation uses the new width.
  const { width } = Dimensions.get('window');
  // A percentage of null or 0 also gives `minSize`.
  if (!widthPercentage || width >= REFERENCE_WIDTH) return minSize;
  // On a window 360 wide, 5.8 percent is 20.88, which beats a minimum of 18, while 4.25 percent is
  // 15.3 and yields to a minimum of 16.
  return Math.max(minSize, (widthPercentage / 100) * width);
}

/**
 * `parseFloat` drops a percent sign, so 33 and "33%" give the same result. Of a length of 375,
 * that is 123.75, which becomes 124 on a screen with two pixels per point.
 */
const getPercentage = (length: number, percent: number | string) =>
  PixelRatio.roundToNearestPixel((length * Number.parseFloat(String(percent))) / 100);

const widthPercentageToDP = (percent: number | string) => getPercentage(Dimensions.get('window').width, percent);
const heightPercentageToDP = (percent: number | string) => getPercentage(Dimensions.get('window').height, percent);

/** Font variants by weight. For italic variants, 20 is added to the weight. */
const fontFamilies: Record<string, Record<number, string>> = {
  Roboto: {
    100: 'Thin',
    120: 'ThinItalic',
    200: 'ExtraLight',
    220: 'ExtraLightItalic',
    300: 'Light',
    320: 'LightItalic',
    400: 'Regular',
    420: 'Italic',
    500: 'Medium',
    520: 'MediumItalic',
    600: 'SemiBold',
    620: 'SemiBoldItalic',
    700: 'Bold',
    720: 'BoldItalic',
    800: 'ExtraBold',
    820: 'ExtraBoldItalic',
    900: 'Black',
    920: 'BlackItalic',
  },
  'D-DIN': {},
  'Roboto Mono': { 400: 'Bold', 700: 'Bold' },
};

const { text } = Colors;
/**
 * Below a width of 376, 4.25 percent is at most 15.98, so the size is 16 there too.
 */
const defaults = { fontSize: VW(4.25, 16) };
/**
 * The later `fontSize` replaces the one from `defaults`. `satisfies` checks the style but keeps
 * '700' as a literal type; as a plain string, it wouldn't fit `fontWeight`.
 */
const heading = { ...defaults, fontWeight: '700', fontSize: 22, color: text.heading } satisfies TextStyle;
/**
 * `Typography.button.outline` is this very object, whereas `button.default` is a copy with centred
 * text.
 */
const buttonLabel = { fontWeight: '500', textTransform: 'uppercase', fontSize: 15 } satisfies TextStyle;

export const Typography = {
  TypeFaces,
  fontFamilies,
  IconSettings: { size: 30 },
  VW,
  widthPercentageToDP,
  heightPercentageToDP,
  defaults,
  heading,
  heading2: { ...defaults, fontWeight: '500', fontSize: 19, color: text.heading } satisfies TextStyle,
  pageTitle: { ...heading, fontSize: 28 },
  label: {
    ...defaults,
    color: text.label,
    fontSize: VW(3.45, 13),
    fontWeight: '500',
    textTransform: 'uppercase',
    marginBottom: 7,
  } satisfies TextStyle,
  dashboardPanel: { ...defaults, color: text.light, fontSize: 15, marginBottom: 5 },
  button: { default: { ...buttonLabel, textAlign: 'center' } satisfies TextStyle, outline: buttonLabel },
  panelProfile_Item: {
    title: { fontSize: 19, lineHeight: 26, fontWeight: '500' } satisfies TextStyle,
    message: { fontSize: 16, lineHeight: 22, color: text.label },
    time: { fontSize: 13, color: text.label },
  },
  OTPScreen: {
    defaults: {
      fontSize: 16,
      maxWidth: '80%',
      textAlign: 'center',
      alignSelf: 'center',
      marginBottom: 30,
      lineHeight: 22,
    } satisfies TextStyle,
    resend: { marginTop: 13, fontSize: 13, alignSelf: 'center', lineHeight: 23 } satisfies TextStyle,
  },
  Appointments: { clinicName: { fontWeight: '500', fontSize: 16, lineHeight: 26 } satisfies TextStyle },
  Privacy: {
    defaults: {},
    itemTitle: { fontWeight: '500', fontSize: 19, flex: 1, maxWidth: '86%' } satisfies TextStyle,
  },
  Reminders: {
    text: { fontSize: 19 },
    genericName: { fontSize: 19, fontWeight: '500' } satisfies TextStyle,
    times: { fontWeight: '500', textTransform: 'uppercase' } satisfies TextStyle,
  },
  TypeInput: { defaults: { fontSize: 16 } },
  Loading: { defaults: { fontSize: 16, color: text.light, fontWeight: 'bold' } satisfies TextStyle },
};
