/** Some greys are not in this list, such as `light` in `brandColors` and `label` in `text`. */
const grays = {
  gray900: '#212121',
  gray600: '#4D5153',
  gray400: '#7B8185',
  gray200: '#B2BABF',
  gray100: '#E1E1E1',
  gray50: '#F0F0F0',
  gray10: '#F5F5F5',
};

/**
 * The greys are spread in first, so a colour added below under the name of a grey would replace it
 * here, but not in `grays`. Only the colours written as six hex digits can take the two digits of
 * `decimalToHex`: `ghostWhite` already ends in its opacity, hex 80, which is 128 of 255 or about
 * half, and the strings with brackets carry theirs inside.
 */
const colorThemes = {
  ...grays,
  dodgerblue: '#1C9EF9',
  purple: '#736FDC',
  mountainGreen: '#25CA85',
  green: '#0FB16D',
  carrotOrange: '#ED7E17',
  darkCrimson: '#941818',
  crimson: '#DA2525',
  crimsonLight: '#E42929',
  jungleGreen: '#1AA99E',
  basketball: '#FF7A51',
  watermelon: '#FF4B54',
  azure: '#0090F5',
  white: '#FFFFFF',
  ghostWhite: '#FFFFFF80',
  ghostBlue: '#CEDCE7',
  ghostRed: '#ED8A8A',
  frostedWhite: '#E6FFFF',
  mustard: '#C17819',
  translucentPurple: 'rgba(115, 111, 220, 0.9)',
  translucentGreen: 'rgb(37, 202, 133, 0.9)',
  translucentCrimson: 'rgb(218, 37, 37, 0.9)',
  translucentBlue: '#C5E7FF',
  scrim: 'rgba(0, 0, 0, 0.7)',
  darkOrange: '#884100',
};

/**
 * The spread stands last, so a colour in `colorThemes` wins over one of the same name above it. No
 * name occurs in both now. Adding `light` to `colorThemes` would also change `brand.light` and
 * `text.light`, because both of those groups copy this object.
 */
const brandColors = {
  /** A very dark grey, the default colour of texts. Pure black is `rgbBlack`. */
  black: '#212121',
  dark: '#4B4A4A',
  light: '#B5BEC2',
  lighter: '#DFE5E8',
  lightest: '#F8F9FA',
  primary: '#1C9EF9',
  primaryShade: '#A44C17',
  secondary: '#1FA5F6',
  secondaryShade: '#5B98A3',
  error: '#FF4B54',
  errorLight: '#FF7897',
  success: '#2EDC6E',
  active: '#00D67F',
  background: '#F6F8F9',
  ...colorThemes,
};

/**
 * `brand` is the only group that spreads this in, so `brand.rgbBlack` exists and `text.rgbBlack`
 * doesn't.
 */
const rgbColors = { rgbBlack: '#000000' };

/**
 * `text` and `button` read this object while the module loads, so it has to be defined above them.
 * A `default`, `warning` or `label` added to `brandColors` would override the one written here.
 */
const brand = {
  default: '#F1F3F5',
  warning: '#F4A021',
  label: '#798084',
  ...brandColors,
  ...rgbColors,
};

/**
 * `warning` follows `brand`, but `label` repeats the value of `brand.label`, so a new label colour
 * has to be entered in both places. `text.light` and the other general colours come from the
 * spread.
 */
const text = {
  default: '#212121',
  heading: '#231B3D',
  label: '#798084',
  warning: brand.warning,
  notif: '#1C9EF9',
  ok: '#04CECE',
  available: '#04CECE',
  ...brandColors,
};

/**
 * These objects are shared by everything that reads the theme, and `typeStyles` changes the object
 * it is given, so pass it a copy. With `error` itself and "fill-outline", the text colour would
 * become '#BC6262' and the background transparent for all later readers too.
 */
const button = {
  default: { borderColor: brand.default, backgroundColor: brand.default, color: '#FFFFFF' },
  secondary: { borderColor: '#FFFFFF', backgroundColor: '#FFFFFF', color: brand.default },
  pillSelected: { borderColor: brand.default, backgroundColor: '#FFFFFF', color: brand.default, marginRight: 6 },
  pill: { borderColor: '#F3F3F3', backgroundColor: '#F3F3F3', color: '#C2C2C2', marginRight: 6 },
  warning: { borderColor: brand.warning, backgroundColor: brand.warning, color: '#FFFFFF' },
  error: { borderColor: '#BC6262', backgroundColor: '#BC6262', color: '#E9E9E9' },
  success: { borderColor: '#7DBC62', backgroundColor: '#7DBC62', color: '#E9E9E9' },
  clear: { backgroundColor: '#FFFFFF', color: '#231B3D' },
  outline: { borderColor: '#231B3D', backgroundColor: 'transparent', color: '#231B3D' },
  formAction: { backgroundColor: '#04CECE', color: '#FFFFFF' },
  formDefault: { backgroundColor: '#F1F3F5', color: '#231B3D' },
};

/**
 * A panel has only the keys it sets. `outline`, `prescription`, `order`, `appointment` and `link`
 * have no `color`, so their texts need one from elsewhere.
 */
const panel = {
  default: { backgroundColor: '#F1F3F5', color: text.default },
  clean: { backgroundColor: 'transparent', color: text.default },
  transparent: { backgroundColor: 'transparent', color: text.default, borderRadius: 0 },
  outline: { backgroundColor: 'transparent', borderColor: '#DFE5E8', borderWidth: 1 },
  dark: { backgroundColor: '#231B3D', color: '#FFFFFF' },
  prescription: { backgroundColor: '#1C9EF9' },
  reminder: { backgroundColor: '#FFC60E', color: '#FFFFFF' },
  order: { backgroundColor: '#744EC9' },
  appointment: { backgroundColor: '#FF688B' },
  link: { backgroundColor: '#1c9ef9' },
};

/**
 * Each state of a day has both a `buttonStyle` and a `textStyle`, empty where nothing changes, so
 * that either can be read without a check.
 */
const Calendar = {
  theme: {
    backgroundColor: 'brown',
    textSectionTitleColor: text.label,
    dotColor: '#00adf5',
    selectedDotColor: '#ffffff',
    monthTextColor: text.default,
  },
  dayComponent: {
    currentDay: { buttonStyle: {}, textStyle: {} },
    current: { buttonStyle: { backgroundColor: '#F1F3F5' }, textStyle: { color: '#231B3D' } },
    selected: { buttonStyle: {}, textStyle: {} },
    disabled: { buttonStyle: { backgroundColor: 'transparent' }, textStyle: { color: '#DFE5E8' } },
    future: { buttonStyle: { backgroundColor: '#F1F3F5' }, textStyle: { color: '#B5BEC2' } },
  },
};

/**
 * `as const` makes each gradient a read-only pair. Without it, the type would be `string[]`, which
 * doesn't tell how many colours there are. Values such as `background.default` are strings copied
 * at load time, so assigning another colour to `brand.default` later wouldn't change them.
 */
export const Colors = {
  grays,
  colorThemes,
  brandColors,
  rgbColors,
  brand,
  text,
  button,
  panel,
  Calendar,
  DateColors: { completed: '#1C9EF9', future: '#B5BEC2', pending: '#FFB300', denied: '#FF4B54' },
  background: { default: brand.default, ScreenGradient: ['#736FDC', '#3E448B'] as const },
  badge: { alert: '#FF4B54', unread: '#04CECE', color: '#FFFFFF' },
  switcher: { true: '#04CECE', false: '#B5BEC2' },
  defaults: { color: text.default },
  _Default: 'color',
  form: {
    field: { backgroundColor: '#F1F3F5', borderColor: '#F1F3F5' },
    fieldError: { borderColor: '#FF4B54' },
  },
  icon: {
    active: '#231B3D',
    default: '#B5BEC2',
    light: '#FFFFFF',
    warning: '#FFC60E',
    checkbox: '#dfe5e8',
    formCheckbox: '#04CFCF',
  },
  Prescription__Item: { default: { color: text.default }, unread: { color: '#FFFFFF' } },
  Doctor__Item: { name: {}, position: { color: text.label } },
  Link__Item: { title: {}, subtitle: { color: text.label } },
  Doctor__View: { name: { color: text.heading }, degree: {}, position: { color: text.label } },
  EmptyScreen: { defaults: { color: text.label } },
  status: { default: { backgroundColor: '#B5BEC2', color: '#FFFFFF' } },
  scrollView: { backgroundColor: '#FFFFFF' },
  toast: { reminder: { backgroundColor: '#FFC60E', color: '#FFFFFF' } },
  gradients: { saxenda: ['#9C1F35', '#442E88'] as const },
  segment: {
    container: { backgroundColor: '#DFE5E8' },
    item: {
      default: { backgroundColor: '#DFE5E8', color: '#B5BEC2' },
      active: { backgroundColor: '#FFFFFF', color: '#231B3D' },
    },
  },
};
