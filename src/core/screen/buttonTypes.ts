/** The buttons that lead out of a screen. */
const ButtonTypes = { back: 'back', close: 'close', chevron: 'chevron' } as const;
export type ButtonType = keyof typeof ButtonTypes;

/** What can stand at the left of the top bar. */
const HEAD_TYPES = { ...ButtonTypes, logo: 'logo' } as const;
export type HeadType = keyof typeof HEAD_TYPES;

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
