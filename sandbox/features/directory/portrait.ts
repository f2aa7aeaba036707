import { readFileSync } from 'node:fs';

import { SeededRandom } from '../../random.ts';
import type { Doctor } from '../../samples/doctor.ts';

const readDrawing = (name: string) =>
  readFileSync(new URL(`../../../src/assets/doctors/${name}.svg`, import.meta.url), 'utf8');

/** The colours in the app's drawings of doctors. `drawPortrait` replaces them. */
const originalColors = {
  background: '#C5E7FF',
  clothes: /#25CA85|#1C9EF9/,
  // The hair can consist of several shapes, so replace all of them (`g`).
  hair: /#4A342B|#3B2F2B/g,
  coat: '#FFFFFF',
  face: '#F3C6A0',
  neck: '#E8B48C',
};

type SkinColors = { face: string; neck: string };

const skinColors: [SkinColors, ...SkinColors[]] = [
  { face: '#F3C6A0', neck: '#E8B48C' },
  { face: '#E9B98C', neck: '#DBA575' },
  { face: '#D9A171', neck: '#C98E5E' },
  { face: '#BF8456', neck: '#AD7347' },
];
const grayHair = '#9A9A9E';
/** Doctors whose practice started before this year have gray hair. */
const firstYearWithoutGrayHair = 1997;
const glassesProbability = 0.35;

const eyesAndMouth =
  '<circle cx="43.5" cy="44" r="1.5" fill="#3B2F2B"/><circle cx="56.5" cy="44" r="1.5" fill="#3B2F2B"/><path d="M45 53q5 4 10 0" fill="none" stroke="#8A4B38" stroke-width="1.5" stroke-linecap="round"/>';

const glasses =
  '<g fill="none" stroke="#33383B" stroke-width="1.2"><circle cx="43.5" cy="44" r="4.5"/><circle cx="56.5" cy="44" r="4.5"/><path d="M48 44h4"/></g>';

/**
 * Creates the portrait of a doctor from one of the app's drawings. The usertag decides the colours and the glasses, so
 * the portrait is always the same.
 */
export function drawPortrait({ usertag, gender, professional }: Doctor): string {
  const random = new SeededRandom(`portrait ${usertag}`);
  const skin = random.pick(skinColors);
  const hasGrayHair = professional.practicingSince < firstYearWithoutGrayHair;
  const hair = hasGrayHair ? grayHair : random.pick(['#1F1B1A', '#3B2F2B', '#5A3A28']);
  const background = random.pick(['#C5E7FF', '#D3F4E6', '#E3E2F8', '#FFE6C7', '#FCDDE3']);
  const clothes = random.pick(['#25CA85', '#1C9EF9', '#736FDC', '#F28C6B', '#2F5D8A']);
  const hasGlasses = random.next() < glassesProbability;
  return readDrawing(gender === '0' ? 'male' : 'female')
    .replace(originalColors.background, background)
    .replace(originalColors.clothes, clothes)
    .replace(originalColors.hair, hair)
    .replace(originalColors.coat, '#F1F4F7')
    .replace(originalColors.face, skin.face)
    .replace(originalColors.neck, skin.neck)
    .replace('</svg>', `${eyesAndMouth}${hasGlasses ? glasses : ''}</svg>`);
}
