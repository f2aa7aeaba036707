import { toInstant } from '@/core/dates/instants';
import { getItemName } from '@/modules/directory/search/searchParams';
import type { BookingFilters, PreparedHit } from '@/modules/directory/types';
import { getGroupedSchedules } from '@/modules/selectors/schedules/getGroupedSchedules';

import { spokenDayFormat } from '../constants';

export const specialtyOf = (filters?: BookingFilters): string => getItemName(filters?.specializations?.[0] ?? '');

/** Introduces the doctors of a search, with its criteria in their order. */
export function filteredResultsCopy(filters: BookingFilters): string {
  const { hospitals, locations, hmos, date } = filters;
  const byKey: Record<string, string | undefined> = {
    hospitals: hospitals && `from ${hospitals[0]?.name}`,
    locations: locations && `based in ${locations[0]?.name}`,
    hmos: hmos && `affiliated with ${hmos[0]?.name}`,
    date: date && `available on ${toInstant(date).format(spokenDayFormat)}`,
  };
  const phrases = Object.keys(filters).flatMap((key) => byKey[key] ?? []);
  const lead = `Sure thing! Here are some of our ${specialtyOf(filters)} doctors`;
  const last = phrases.pop();
  if (!last) return lead;
  return `${lead} that are ${phrases.length ? `${phrases.join(', ')}, and` : ''} ${last}:`;
}

/** Tells the assistant whom the patient was shown. */
export const generateDoctorsSummary = (doctors: PreparedHit[]): string =>
  `Here are the summaries of each recommended doctor:\n\n${doctors.map(summaryOf).join('')}`;

function summaryOf({ _source, _setup }: PreparedHit, place: number) {
  const { name } = _setup.doctorUser;
  const sex = String(_source.gender) === '0' ? 'male' : 'female';
  const kinds = `${_setup.hasVirtual ? 'online' : ''}${_setup.hasVirtual && _setup.hasOnsite ? ' and' : ''}${_setup.hasOnsite ? ' in-person' : ''}`;
  const clinics = (_source.clinics ?? []).map((clinic) => {
    const groups = getGroupedSchedules(clinic.schedule);
    const hours = groups.map(({ days, slots }) => {
      const times = slots.flatMap(({ time }) => time || []);
      return times.length ? `${days}: ${times.join(' and ')}` : days;
    });
    return `${clinic.name}: ${hours.join(', ')};\n`;
  });
  return (
    `${place + 1}. ${name} is a ${sex} with the following title and specialty: ${_setup.titlesAndSpecialties}.\n` +
    `${name} is open to ${kinds} consultations. ${name} is available at the following clinics:\n${clinics.join('')}\n`
  );
}
