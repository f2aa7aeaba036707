const cuts = [
  ['D-DIN', 400, 'normal', require('@/assets/fonts/D-DIN-Regular.ttf')],
  ['D-DIN', 400, 'italic', require('@/assets/fonts/D-DIN-Italic.ttf')],
  ['D-DIN', 500, 'normal', require('@/assets/fonts/D-DIN-Medium.ttf')],
  ['D-DIN', 700, 'normal', require('@/assets/fonts/D-DIN-Bold.ttf')],
  ['D-DIN', 700, 'italic', require('@/assets/fonts/D-DIN-BoldItalic.ttf')],
  ['Roboto Mono', 700, 'normal', require('@/assets/fonts/RobotoMono-Bold.ttf')],
];

const rules = cuts.map(
  ([family, weight, style, file]) =>
    `@font-face{font-family:"${family}";font-weight:${weight};font-style:${style};font-display:swap;src:url("${file}")}`,
);

// A letter of another face in place of an icon would be worse than nothing.
const icons = `@font-face{font-family:"zerodovuzaraz";font-display:block;src:url("${require('@/assets/fonts/zerodovuzaraz.ttf')}")}`;

const sheet = document.createElement('style');
sheet.textContent = [...rules, icons].join('');
document.head.append(sheet);
// Asked for now, since a browser would only do so once it has drawn the first text in another face.
for (const weight of [400, 700]) document.fonts?.load(`${weight} 1em D-DIN`).catch(() => {});

/** Texts show at once in a face of the system, and change over when the file is there. */
export const TypeFaces = {
  Roboto: 'Roboto, sans-serif',
  DDIN: 'D-DIN, sans-serif',
  RobotoMono: '"Roboto Mono", monospace',
};
