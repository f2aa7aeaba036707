/*
 * Answers a free text by keywords with the end of the session, search criteria, a fixed message or
 * `notvalid`. The checks run in this order and the first match wins, so "how much in Makati"
 * starts a search instead of explaining fees.
 */
import { hospitals } from '../../samples/directory/places.ts';
import { specialties } from '../../samples/directory/specialties.ts';
import { insurers } from '../../samples/insurers.ts';

const cities = hospitals.map(({ city }) => city);
const weekday = '(?:mon|tues|wednes|thurs|fri|satur|sun)day';
const day = new RegExp(`\\b(today|tomorrow|next (?:week|${weekday})|${weekday}|[a-z]+ \\d\\d, \\d{4})`, 'i');

/** What the assistant makes of a text. Like a real one it sends the criteria that it has nothing for too. */
export function responseTo(text: string) {
  const said = text.toLowerCase();
  if (/end conversation|\bbye\b|that'?s all/.test(said)) return { endsession: true };

  // Reads the original text, because the capital letter marks a name: "in Makati" gives "Makati",
  // but "in the morning" gives nothing. `word` is part of the pattern, so "accepts?" also covers
  // "accept".
  const after = (word: string) => new RegExp(`\\b${word} (\\[?[A-Z][\\w\\]]*)`).exec(text)?.[1];
  const hospital = hospitals.find(({ name }) => said.includes(name.toLowerCase()))?.name;
  const searcharguments = {
    // "Cardiologist" and "Cardiology" have all but their ends in common.
    specialist: specialties.find(({ name }) => said.includes(name.toLowerCase().slice(0, -1)))?.name ?? '',
    location: cities.find((city) => said.includes(city.replace('City Of ', '').toLowerCase())) ?? after('in') ?? '',
    hospitalname: hospital ?? null,
    hmo: insurers.find(({ code }) => said.includes(code))?.name ?? after('accepts?') ?? '',
    appointmentdate: day.exec(text)?.[1] ?? null,
    appointmenttime: /\b(morning|noon|afternoon|evening|night)\b/.exec(said)?.[1] ?? null,
  };
  // Missing criteria are '' or null, both falsy, so one found criterion is enough.
  if (Object.values(searcharguments).some(Boolean)) return { searcharguments };
  if (/cost|fee|price|how much/.test(said)) return { message: 'Each doctor’s profile shows the fee of every clinic.' };
  if (/\b(thanks?|salamat|hello|hi)\b/.test(said))
    return { message: 'I’m glad to help. Which doctors shall I look for?' };
  return { notvalid: true };
}
