/*
 * Turns the details of a medicine into one SVG string. The bottle, the tube and the box are all
 * put together first, each with its own label, and the form of the medicine then decides which of
 * them ends up in the picture. A form in neither list gets the box.
 */
import type { Medicine } from '../../samples/medicines.ts';

const colours = ['#1C9EF9', '#1AA99E', '#736FDC', '#ED7E17', '#D9578B', '#0FB16D', '#2B4C9B'];

const bottled = ['Syrup', 'Drops', 'Solution', 'Lotion'];
const inTubes = ['Cream', 'Gel'];

/** A product's package as a drawing: a bottle, a tube or a box, in the colour of its shelf. */
export function packOf({ maker, genericname, formname, dosage, packaging, shelfNumber }: Medicine): string {
  // The remainder keeps the index within the list: shelf 9 gets colour 9 % 7 = 2, the same as
  // shelf 2.
  const colour = colours[shelfNumber % colours.length];
  // Shrinks long words to fit the width. With a width of 76, a name of 20 letters gets min(17,
  // 121.6 / 20), so 6.1. Empty words divide by zero, which gives infinity, so `size` applies.
  const line = (words: string, y: number, size: number, width: number, fill = '#212121') =>
    `<text x="100" y="${y}" font-size="${Math.min(size, (width * 1.6) / words.length).toFixed(1)}" fill="${fill}">${words}</text>`;
  const label = (width: number, top: number) =>
    `<rect x="${100 - width / 2}" y="${top}" width="${width}" height="22" fill="${colour}"/>
    ${line(maker, top + 15, 12, width, '#fff')}${line(genericname, top + 42, 17, width - 8)}
    ${line(dosage || packaging || formname, top + 59, 11, width, '#7B8185')}`;
  const outline = 'fill="#fff" stroke="#CEDCE7" stroke-width="2"';

  const bottle = `<rect x="80" y="20" width="40" height="22" rx="4" fill="${colour}"/>
    <path d="M86 42h28v8l28 18v102a10 10 0 0 1-10 10H68a10 10 0 0 1-10-10V68l28-18z" fill="#9A5B2B"/>
    <rect x="58" y="86" width="84" height="74" fill="#fff"/>${label(84, 86)}`;
  const tube = `<path d="M54 24h92l-14 130H68z" ${outline}/><rect x="54" y="20" width="92" height="10" fill="#CEDCE7"/>
    <rect x="80" y="154" width="40" height="26" rx="4" fill="${colour}"/>${label(76, 56)}`;
  // The pills only appear on boxes of tablets and capsules, below the label's last line.
  const pills = [78, 100, 122].map(
    (x) => `<rect x="${x - 8}" y="137" width="16" height="9" rx="4.5" fill="${colour}"/>`,
  );
  const box = `<path d="m24 60 16-16h120l16 16z" fill="#CEDCE7"/><rect x="24" y="60" width="152" height="98" rx="3" ${outline}/>
    ${label(152, 64)}${['Tablet', 'Capsule'].includes(formname) ? pills.join('') : ''}`;

  return `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="0 0 200 200" text-anchor="middle"
    font-family="sans-serif" font-weight="700"><rect width="200" height="200" fill="#F6F8F9"/>
    ${bottled.includes(formname) ? bottle : inTubes.includes(formname) ? tube : box}</svg>`;
}
