const fontFiles = [
  ['D-DIN', 400, 'normal', require('@/assets/fonts/D-DIN-Regular.ttf')],
  ['D-DIN', 400, 'italic', require('@/assets/fonts/D-DIN-Italic.ttf')],
  ['D-DIN', 500, 'normal', require('@/assets/fonts/D-DIN-Medium.ttf')],
  ['D-DIN', 700, 'normal', require('@/assets/fonts/D-DIN-Bold.ttf')],
  ['D-DIN', 700, 'italic', require('@/assets/fonts/D-DIN-BoldItalic.ttf')],
  ['Roboto Mono', 700, 'normal', require('@/assets/fonts/RobotoMono-Bold.ttf')],
];

const textFontRules = fontFiles.map(
  ([family, weight, style, url]) =>
    `@font-face{font-family:"${family}";font-weight:${weight};font-style:${style};font-display:swap;src:url("${url}")}`,
);

// `font-display:block` hides the icons while their font is loading. In another font, they would be random characters.
const iconFontRule = `@font-face{font-family:"zerodovuzaraz";font-display:block;src:url("${require('@/assets/fonts/zerodovuzaraz.ttf')}")}`;

const styleElement = document.createElement('style');
styleElement.textContent = [...textFontRules, iconFontRule].join('');
document.head.append(styleElement);

// Start loading the most common fonts now. The browser would only load them after it has rendered the first text.
for (const weight of [400, 700]) document.fonts?.load(`${weight} 1em D-DIN`).catch(() => {});

export const TypeFaces = {
  Roboto: 'Roboto, sans-serif',
  DDIN: 'D-DIN, sans-serif',
  RobotoMono: '"Roboto Mono", monospace',
};
