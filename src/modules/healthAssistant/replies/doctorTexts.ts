/*
 * Writes the texts about doctors: the sentence that the patient reads above the search results,
 * and a longer plain-text description that is sent to the chatbot's back end. The functions only
 * turn search filters and search results into strings. The chatbot's description is built from the
 * inside out, from opening hours to clinics to doctors.
 */
import { toInstant } from '@/core/dates/instants';
import { getItemName } from '@/modules/directory/search/searchParams';
import type { BookingFilters, DoctorSearchResult } from '@/modules/directory/types';
import type { Clinic } from '@/modules/queueTokens/types';
import { getGroupedSchedules } from '@/modules/selectors/schedules/getGroupedSchedules';

import { chatDateFormat } from '../constants';

export const getSpecialtyName = (filters?: BookingFilters): string => getItemName(filters?.specializations?.[0] ?? '');

/** Creates the message above the doctors that a search has found. */
export function filteredResultsCopy(filters: BookingFilters): string {
  const { hospitals, locations, hmos, date } = filters;
  // A filter that isn't set gives undefined here and is left out below. The specialty has no
  // phrase because the introduction names it, and neither the time nor the result limit is
  // mentioned.
  const phrasesByFilter: Record<string, string | undefined> = {
    hospitals: hospitals && `from ${hospitals[0]?.name}`,
    locations: locations && `based in ${locations[0]?.name}`,
    hmos: hmos && `affiliated with ${hmos[0]?.name}`,
    date: date && `available on ${toInstant(date).format(chatDateFormat)}`,
  };
  // `filters` has the order of the search criteria. The message keeps this order.
  const phrases = Object.keys(filters)
    .map((filter) => phrasesByFilter[filter])
    .filter((phrase) => phrase !== undefined);
  const introduction = `Sure thing! Here are some of our ${getSpecialtyName(filters)} doctors`;
  const lastPhrase = phrases.at(-1);
  if (!lastPhrase) return introduction;
  // The last phrase is split off so that "and" can precede it. With a hospital, an HMO and a date,
  // in this order, the text reads "from A, affiliated with B, and available on C:".
  const otherPhrases = phrases.slice(0, -1);
  const otherPhrasesText = otherPhrases.length ? `${otherPhrases.join(', ')}, and` : '';
  return `${introduction} that are ${otherPhrasesText} ${lastPhrase}:`;
}

/** Describes the recommended doctors to the chatbot, so that it can answer questions about them. */
export function generateDoctorsSummary(doctors: DoctorSearchResult[]): string {
  // Positions start at 1, in the order in which the doctors are passed.
  const descriptions = doctors.map((searchResult, index) => describeDoctorForChatbot(searchResult, index + 1));
  return `Here are the summaries of each recommended doctor:\n\n${descriptions.join('')}`;
}

function describeDoctorForChatbot(searchResult: DoctorSearchResult, position: number): string {
  const { _source: doctor, _setup: cardContent } = searchResult;
  const { doctorUser, titlesAndSpecialties } = cardContent;
  const { name } = doctorUser;
  // `String` makes the number 0 and the text "0" count alike.
  const sex = String(doctor.gender) === '0' ? 'male' : 'female';
  const consultationTypes = describeConsultationTypes(cardContent);
  const clinics = (doctor.clinics ?? []).map(describeClinic);
  return (
    `${position}. ${name} is a ${sex} with the following title and specialty: ${titlesAndSpecialties}.\n` +
    `${name} is open to ${consultationTypes} consultations. ${name} is available at the following clinics:\n${clinics.join('')}\n`
  );
}

function describeConsultationTypes({ hasVirtual, hasOnsite }: DoctorSearchResult['_setup']): string {
  if (hasVirtual && hasOnsite) return 'online and in-person';
  if (hasVirtual) return 'online';
  return hasOnsite ? ' in-person' : '';
}

function describeClinic({ name, schedule }: Clinic): string {
  // Each group of days becomes one entry. Slots without a time are dropped, and if none is left,
  // the days stand alone. Two times are joined, as in "Mon: 9 AM and 2 PM".
  const openingHours = getGroupedSchedules(schedule).map(({ days, slots }) => {
    const times = slots.map(({ time }) => time).filter(Boolean);
    return times.length ? `${days}: ${times.join(' and ')}` : days;
  });
  return `${name}: ${openingHours.join(', ')};\n`;
}
