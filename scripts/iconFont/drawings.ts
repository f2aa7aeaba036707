import type codes from '../../src/assets/fonts/zerodovuzaraz.json';

type Drawing = {
  /** An SVG path of lines and circular arcs on a grid of 24 by 24. It is drawn with a round pen of width 2. */
  path: string;
  /** Also fills the inside of the path. The path must be closed and run clockwise. */
  isFilled?: boolean;
  /** The width of the icon in font units. The drawing is centred. Default: 1024, the width of the whole grid. */
  width?: number;
};

export const drawings: Record<keyof typeof codes, Drawing> = {
  home: { path: 'M4 11l8-7 8 7M6 9.5V20h12V9.5M10 20v-6h4v6' },
  settings: {
    path: 'M4 7h9M17 7h3M17 7a2 2 0 1 1-4 0a2 2 0 0 1 4 0M4 17h3M11 17h9M11 17a2 2 0 1 1-4 0a2 2 0 0 1 4 0',
    width: 1040,
  },
  records: { path: 'M6 3h8l4 4v14H6zM14 3v4h4M9 12h6M9 16h6' },
  triangle: { path: 'M12 6l9 12H3z', isFilled: true, width: 1365 },
  check: { path: 'M5 12.5l4.5 4.5L19 7.5' },
  'card-view': { path: 'M4 5h16v5H4zM4 14h16v5H4z' },
  add: { path: 'M12 5v14M5 12h14' },
  'list-view': { path: 'M9 6h11M9 12h11M9 18h11M4.5 6h.01M4.5 12h.01M4.5 18h.01' },
  'alarm-clock': {
    path: 'M19 13a7 7 0 1 1-14 0a7 7 0 0 1 14 0M12 9.5V13l2.5 1.5M5.5 3.5L3 6M18.5 3.5L21 6',
    width: 1078,
  },
  close: { path: 'M6 6l12 12M18 6L6 18' },
  attachment: {
    path: 'M20 11.5l-8 8a5 5 0 0 1-7.1-7.1l8.4-8.4a3.4 3.4 0 0 1 4.8 4.8l-8.3 8.3a1.7 1.7 0 0 1-2.4-2.4l7.5-7.5',
  },
  'arrow-left': { path: 'M20 12H5M11 6l-6 6 6 6' },
  search: { path: 'M17.5 11a6.5 6.5 0 1 1-13 0a6.5 6.5 0 0 1 13 0M15.8 15.8L20.5 20.5' },
  Star: {
    path: 'M12 3l2.8 5.7 6.2.9-4.5 4.4 1.1 6.2L12 17.3l-5.6 2.9 1.1-6.2L3 9.6l6.2-.9z',
    isFilled: true,
    width: 1072,
  },
  'check-circle': { path: 'M21 12a9 9 0 1 1-18 0a9 9 0 0 1 18 0M8 12.3l2.8 2.8L16 9.7' },
  'right-arrow': { path: 'M8.5 5l7 7-7 7', width: 630 },
  doctors: {
    path: 'M16 7.5a4 4 0 1 1-8 0a4 4 0 0 1 8 0M4 21v-1a6 6 0 0 1 6-6h4a6 6 0 0 1 6 6v1M12 16.8v3.4M10.3 18.5h3.4',
    width: 909,
  },
  'down-arrow': { path: 'M5 8.5l7 7 7-7', width: 1663 },
  'left-arrow': { path: 'M15.5 5l-7 7 7 7', width: 630 },
  clinic: { path: 'M5 21V4h14v17M3 21h18M12 7v6M9 10h6M10 21v-4h4v4', width: 1117 },
  clock: { path: 'M21 12a9 9 0 1 1-18 0a9 9 0 0 1 18 0M12 7v5l3.5 2' },
};
