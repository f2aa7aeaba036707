/** The buttons that lead out of a screen. */
export const ButtonTypes = { back: 'back', close: 'close', chevron: 'chevron' } as const;
export type ButtonType = keyof typeof ButtonTypes;

export const HeadTypes = { ...ButtonTypes, logo: 'logo' } as const;
export type HeadType = keyof typeof HeadTypes;

export const TailTypes = {
  share: 'share',
  share2: 'share2',
  logo: 'logo',
  logoWhite: 'logoWhite',
  settings: 'settings',
  help: 'help',
  bookmark: 'bookmark',
} as const;
export type TailType = keyof typeof TailTypes;

/** The height of the top bar's row. */
export const BAR_HEIGHT = 48;
