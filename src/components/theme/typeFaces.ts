import { Typography } from './Typography';

const { DDIN, RobotoMono } = Typography.TypeFaces;

const cuts = [
  [DDIN, 400, 'normal', require('@/assets/fonts/D-DIN-Regular.ttf')],
  [DDIN, 400, 'italic', require('@/assets/fonts/D-DIN-Italic.ttf')],
  [DDIN, 500, 'normal', require('@/assets/fonts/D-DIN-Medium.ttf')],
  [DDIN, 700, 'normal', require('@/assets/fonts/D-DIN-Bold.ttf')],
  [DDIN, 700, 'italic', require('@/assets/fonts/D-DIN-BoldItalic.ttf')],
  [RobotoMono, 700, 'normal', require('@/assets/fonts/RobotoMono-Bold.ttf')],
];

// Texts show at once in a face of the system, and change over when the file is there.
const rules = cuts.map(
  ([family, weight, style, file]) =>
    `@font-face{font-family:"${family}";font-weight:${weight};font-style:${style};font-display:swap;src:url("${file}")}`,
);

const sheet = document.createElement('style');
sheet.textContent = rules.join('');
document.head.append(sheet);
