/*
 * Defines the campaign ids and the colors and texts that belong to them. Colors are found in two
 * steps, from the id to a theme name and from there to a color set, and ids without a theme get
 * the gray default set.
 */
import { toObjectEnum } from '@/core/values';

/** Each id identifies a banner and its campaign (a health topic with its own list of doctors). */
export const BannerIDs = {
  _25RW: '25RW',
  _25HTP: '25HTP',
  _25MPREG: '25MPREG',
  _25EMW: '25EMW',
  _25STI: '25STI',
  _25AUT: '25AUT',
} as const;

/**
 * Derived from the values, so a new entry extends the type. Tables typed as `Record<BannerID, …>`
 * then fail to compile until they cover it.
 */
export type BannerID = (typeof BannerIDs)[keyof typeof BannerIDs];
/**
 * The ids that have a theme and texts in this module.
 */
export type WomensHealthID = Exclude<BannerID, '25STI' | '25AUT'>;

/**
 * The names double as keys of the color and flower tables, so a renamed theme has to change there
 * too.
 */
const Themes = toObjectEnum(['default', 'pinkTheme', 'blueTheme', 'yellowTheme', 'greenTheme']);

export const CampaignIDThemeMapping = {
  '25RW': Themes.pinkTheme,
  '25HTP': Themes.blueTheme,
  '25MPREG': Themes.yellowTheme,
  '25EMW': Themes.greenTheme,
};

export const ThemeScreenColors = {
  default: { themeColor: '#D1D1D1', bannerColor: '#D1D1D1', textColor: '#D1D1D1' },
  pinkTheme: { themeColor: '#FF508A', bannerColor: '#F8EDEA', textColor: '#FF508A' },
  blueTheme: { themeColor: '#0095B9', bannerColor: '#AFF1FF', textColor: '#0095B9' },
  yellowTheme: { themeColor: '#B68000', bannerColor: '#FDECC9', textColor: '#B68000' },
  greenTheme: { themeColor: '#008F14', bannerColor: '#95FBAE', textColor: '#008F14' },
};

/**
 * The cast only satisfies the compiler. '25HTP' leads to `blueTheme` and its '#0095B9', while
 * '25STI' or a missing id finds no theme and falls back to `default`.
 */
export function getCampaignColors(bannerID?: BannerID) {
  const themeName = CampaignIDThemeMapping[bannerID as WomensHealthID] ?? Themes.default;
  return ThemeScreenColors[themeName];
}

export const CampaignText: Record<WomensHealthID, { heading: string; subheading: string }> = {
  '25RW': {
    heading: 'Reproductive Health Specialists',
    subheading:
      "Find experts for fertility care, family planning, and women's reproductive wellness at every life stage.",
  },
  '25HTP': {
    heading: 'Prioritizing Health Through Prevention',
    subheading: 'Connect with doctors focused on screenings, early detection, and maintaining your optimal health.',
  },
  '25MPREG': {
    heading: 'Pregnancy & Maternal Care',
    subheading: 'Discover specialists for prenatal care, safe deliveries, and comprehensive support for new mothers.',
  },
  '25EMW': {
    heading: "Women's Emotional Wellness",
    subheading:
      'Find compassionate providers specializing in mental health support through all female life transitions.',
  },
};
