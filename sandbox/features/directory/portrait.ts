import { readFileSync } from 'node:fs';

import { SeededRandom } from '../../random.ts';
import type { Doctor } from '../../samples/doctor.ts';

const drawing = (name: string) =>
  readFileSync(new URL(`../../../src/assets/doctors/${name}.svg`, import.meta.url), 'utf8');

type Skin = [face: string, neck: string];

const skins: [Skin, ...Skin[]] = [
  ['#F3C6A0', '#E8B48C'],
  ['#E9B98C', '#DBA575'],
  ['#D9A171', '#C98E5E'],
  ['#BF8456', '#AD7347'],
];

const glasses =
  '<g fill="none" stroke="#33383B" stroke-width="1.2"><circle cx="43.5" cy="44" r="4.5"/><circle cx="56.5" cy="44" r="4.5"/><path d="M48 44h4"/></g>';

const face =
  '<circle cx="43.5" cy="44" r="1.5" fill="#3B2F2B"/><circle cx="56.5" cy="44" r="1.5" fill="#3B2F2B"/><path d="M45 53q5 4 10 0" fill="none" stroke="#8A4B38" stroke-width="1.5" stroke-linecap="round"/>';

/** The app's own drawing of a doctor, with a face and colours that are this doctor's. */
export function portraitOf({ usertag, gender, professional }: Doctor): string {
  const random = new SeededRandom(`portrait ${usertag}`);
  const [skin, shade] = random.pick(skins);
  const hair = professional.practicingSince < 1997 ? '#9A9A9E' : random.pick(['#1F1B1A', '#3B2F2B', '#5A3A28']);
  return drawing(gender === '0' ? 'male' : 'female')
    .replace('#C5E7FF', random.pick(['#C5E7FF', '#D3F4E6', '#E3E2F8', '#FFE6C7', '#FCDDE3']))
    .replace(/#25CA85|#1C9EF9/, random.pick(['#25CA85', '#1C9EF9', '#736FDC', '#F28C6B', '#2F5D8A']))
    .replace(/#4A342B|#3B2F2B/g, hair)
    .replace('#FFFFFF', '#F1F4F7')
    .replace('#F3C6A0', skin)
    .replace('#E8B48C', shade)
    .replace('</svg>', `${face}${random.next() < 0.35 ? glasses : ''}</svg>`);
}
