import type { ReferenceDose } from '@/modules/healthRecords/schemas';

import { addToDay } from '../../philippineDays.ts';

const infantAges = ['6 weeks', '10 weeks', '14 weeks'];

/** A sample schedule, not medical advice. Primary doses and boosters are listed by the age at which they are due. */
const vaccines: [abbreviation: string, name: string, primaryAges: string[], boosterAges?: string[]][] = [
  ['BCG', 'Bacillus Calmette-Guérin', ['0 months']],
  ['HepB', 'Hepatitis B', ['0 months', '6 weeks', '14 weeks']],
  ['DTaP', 'Diphtheria, Tetanus and Pertussis', infantAges, ['15 months', '4 years']],
  ['Hib', 'Haemophilus influenzae type b', infantAges, ['15 months']],
  ['IPV', 'Inactivated Polio', infantAges, ['15 months', '4 years']],
  ['PCV', 'Pneumococcal Conjugate', infantAges, ['12 months']],
  ['RV', 'Rotavirus', ['6 weeks', '10 weeks']],
  ['Flu', 'Influenza', ['6 months', '7 months'], ['18 months', '30 months']],
  ['MMR', 'Measles, Mumps and Rubella', ['9 months', '12 months']],
  ['JE', 'Japanese Encephalitis', ['9 months'], ['24 months']],
  ['VAR', 'Varicella', ['12 months', '4 years']],
  ['HepA', 'Hepatitis A', ['12 months', '18 months']],
];

/**
 * All doses of all vaccines. `minage` is the age at which a dose is due. `doseno` counts primary doses and boosters
 * separately.
 */
export const vaccineSchedule: ReferenceDose[] = vaccines.flatMap(
  ([abbreviation, name, primaryAges, boosterAges = []], index) => {
    const vaccine = { id: index + 1, name, abbreviation };
    const createDoses = (type: string, ages: string[]) =>
      ages.map((minage, ageIndex) => ({ data: vaccine, doseno: ageIndex + 1, type, minage }));
    return [...createDoses('primary', primaryAges), ...createDoses('booster', boosterAges)];
  },
);

export function getDueDay(birthdate: string, { minage }: ReferenceDose): string {
  const count = Number.parseInt(minage, 10);
  if (minage.includes('week')) return addToDay(birthdate, 0, count * 7);
  const months = minage.includes('year') ? count * 12 : count;
  return addToDay(birthdate, months);
}
