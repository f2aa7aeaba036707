/** The buttons that close a screen. */
const ButtonTypes = { back: 'back', close: 'close', chevron: 'chevron' } as const;
export type ButtonType = keyof typeof ButtonTypes;

/** The elements for the left end of the top bar. */
const HEAD_TYPES = { ...ButtonTypes, logo: 'logo' } as const;
export type HeadType = keyof typeof HEAD_TYPES;

/** The elements for the right end of the top bar. */
const TailTypes = {
  share: 'share',
  share2: 'share2',
  logo: 'logo',
  logoWhite: 'logoWhite',
  settings: 'settings',
  help: 'help',
  bookmark: 'bookmark',
} as const;
export type TailType = keyof typeof TailTypes;
