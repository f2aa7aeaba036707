import type { ReferenceDose } from '@/modules/healthRecords/schemas';

import { addToDay } from '../../philippineDays.ts';

const infancy = ['6 weeks', '10 weeks', '14 weeks'];

/** A sample schedule, not medical advice: each vaccine with the ages of its primary doses and of its boosters. */
const vaccines: [abbreviation: string, name: string, primary: string[], boosters?: string[]][] = [
  ['BCG', 'Bacillus Calmette-Guérin', ['0 months']],
  ['HepB', 'Hepatitis B', ['0 months', '6 weeks', '14 weeks']],
  ['DTaP', 'Diphtheria, Tetanus and Pertussis', infancy, ['15 months', '4 years']],
  ['Hib', 'Haemophilus influenzae type b', infancy, ['15 months']],
  ['IPV', 'Inactivated Polio', infancy, ['15 months', '4 years']],
  ['PCV', 'Pneumococcal Conjugate', infancy, ['12 months']],
  ['RV', 'Rotavirus', ['6 weeks', '10 weeks']],
  ['Flu', 'Influenza', ['6 months', '7 months'], ['18 months', '30 months']],
  ['MMR', 'Measles, Mumps and Rubella', ['9 months', '12 months']],
  ['JE', 'Japanese Encephalitis', ['9 months'], ['24 months']],
  ['VAR', 'Varicella', ['12 months', '4 years']],
  ['HepA', 'Hepatitis A', ['12 months', '18 months']],
];

/** Each vaccine's doses in their order; they are numbered anew for the boosters. */
export const schedule: ReferenceDose[] = vaccines.flatMap(([abbreviation, name, primary, boosters = []], index) =>
  Object.entries({ primary, booster: boosters }).flatMap(([type, ages]) =>
    ages.map((minage, dose) => ({ data: { id: index + 1, name, abbreviation }, doseno: dose + 1, type, minage })),
  ),
);

export function dueDay(birthdate: string, { minage }: ReferenceDose): string {
  const count = Number.parseInt(minage, 10);
  if (minage.includes('week')) return addToDay(birthdate, 0, count * 7);
  return addToDay(birthdate, minage.includes('year') ? count * 12 : count);
}
