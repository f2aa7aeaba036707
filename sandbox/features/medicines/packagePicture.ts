/*
 * Draws a medicine's package on a square of 200 by 200 units, which is displayed at twice that
 * size. `drawPackage` picks the colour, then draws only the container that suits the form. Each
 * container places the shared label at its own width and height, and `createText` fits the label's
 * texts into that width.
 */
import type { Medicine } from '../../samples/medicines.ts';

const colors = ['#1C9EF9', '#1AA99E', '#736FDC', '#ED7E17', '#D9578B', '#0FB16D', '#2B4C9B'];

const formsInBottles = ['Syrup', 'Drops', 'Solution', 'Lotion'];
const formsInTubes = ['Cream', 'Gel'];
const formsOfPills = ['Tablet', 'Capsule'];

type TextOptions = { y: number; size: number; maxWidth: number; color?: string };

/** Creates a centred text. Long texts get a smaller font. */
function createText(text: string, { y, size, maxWidth, color = '#212121' }: TextOptions): string {
  // The width of a letter is about the font size divided by 1.6.
  const fontSize = Math.min(size, (maxWidth * 1.6) / text.length).toFixed(1);
  // `x` is the middle of the picture, and the `text-anchor` of the whole SVG centres the text
  // there. A text of 20 letters with a `maxWidth` of 144 and a size of 17 gets 230.4 / 20, so
  // 11.5.
  return `<text x="100" y="${y}" font-size="${fontSize}" fill="${color}">${text}</text>`;
}

/**
 * Draws the package of a medicine as SVG: a bottle, a tube or a box. Medicines of the same subcategory have the same
 * colour.
 */
export function drawPackage(medicine: Medicine): string {
  const { maker, genericname, formname, dosage, packaging, subcategoryNumber } = medicine;
  // Subcategories whose numbers differ by 7 share a colour, because the index starts again after
  // the last one.
  const color = colors[subcategoryNumber % colors.length];

  // `top` is the upper edge of the coloured bar, and the other positions follow from it. On a box,
  // with `top` 64, the bar ends at 86, and the baselines of the three texts are at 79, 106 and
  // 123.
  const createLabel = ({ width, top }: { width: number; top: number }) => {
    const makerText = createText(maker, { y: top + 15, size: 12, maxWidth: width, color: '#fff' });
    const nameText = createText(genericname, { y: top + 42, size: 17, maxWidth: width - 8 });
    const details = dosage || packaging || formname;
    const detailsText = createText(details, { y: top + 59, size: 11, maxWidth: width, color: '#7B8185' });
    return `<rect x="${100 - width / 2}" y="${top}" width="${width}" height="22" fill="${color}"/>
    ${makerText}${nameText}
    ${detailsText}`;
  };
  const outline = 'fill="#fff" stroke="#CEDCE7" stroke-width="2"';

  const drawBottle = () => `<rect x="80" y="20" width="40" height="22" rx="4" fill="${color}"/>
    <path d="M86 42h28v8l28 18v102a10 10 0 0 1-10 10H68a10 10 0 0 1-10-10V68l28-18z" fill="#9A5B2B"/>
    <rect x="58" y="86" width="84" height="74" fill="#fff"/>${createLabel({ width: 84, top: 86 })}`;
  const drawTube = () => `<path d="M54 24h92l-14 130H68z" ${outline}/>
    <rect x="54" y="20" width="92" height="10" fill="#CEDCE7"/>
    <rect x="80" y="154" width="40" height="26" rx="4" fill="${color}"/>${createLabel({ width: 76, top: 56 })}`;
  const drawPill = (centerX: number) =>
    `<rect x="${centerX - 8}" y="137" width="16" height="9" rx="4.5" fill="${color}"/>`;
  const drawBox = () => {
    // The pills are 16 wide, so these centres leave gaps of 6 between them. They lie between the
    // last text of the label and the bottom of the box at 158.
    const pills = formsOfPills.includes(formname) ? [78, 100, 122].map(drawPill) : [];
    return `<path d="m24 60 16-16h120l16 16z" fill="#CEDCE7"/>
    <rect x="24" y="60" width="152" height="98" rx="3" ${outline}/>
    ${createLabel({ width: 152, top: 64 })}${pills.join('')}`;
  };
  const drawContainer = () => {
    if (formsInBottles.includes(formname)) return drawBottle();
    // The box is the fallback, so a new form needs no entry in the lists unless it has another
    // container.
    return formsInTubes.includes(formname) ? drawTube() : drawBox();
  };

  return `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="0 0 200 200" text-anchor="middle"
    font-family="sans-serif" font-weight="700"><rect width="200" height="200" fill="#F6F8F9"/>
    ${drawContainer()}</svg>`;
}
