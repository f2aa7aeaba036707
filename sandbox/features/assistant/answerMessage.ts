import { hospitals } from '../../samples/directory/places.ts';
import { specialties } from '../../samples/directory/specialties.ts';
import { insurers } from '../../samples/insurers.ts';

const cities = hospitals.map(({ city }) => city);
const weekdayPattern = '(?:mon|tues|wednes|thurs|fri|satur|sun)day';
const dayPattern = new RegExp(
  `\\b(today|tomorrow|next (?:week|${weekdayPattern})|${weekdayPattern}|[a-z]+ \\d\\d, \\d{4})`,
  'i',
);
const timePattern = /\b(morning|noon|afternoon|evening|night)\b/;

/** The name of a city, after the word "in". */
const cityPattern = /\bin (\[?[A-Z][\w\]]*)/;
/**
 * The name of an insurer, after the word "accept". The name can be in brackets, because the app suggests the message
 * "Suggest doctors that accept [HMO]...".
 */
const insurerPattern = /\baccepts? (\[?[A-Z][\w\]]*)/;

/**
 * Finds out which doctors a message asks for. `hmo` is an insurer. Missing criteria are '' or null. Also finds names
 * inside other words, such as the city Cebu in "Cebuano".
 */
function findSearchCriteria(messageText: string) {
  const lowerCaseText = messageText.toLowerCase();
  const containsName = ({ name }: { name: string }) => lowerCaseText.includes(name.toLowerCase());
  // Without its last letter, "Cardiology" also matches the word "cardiologist".
  const specialty = specialties.find(({ name }) => lowerCaseText.includes(name.toLowerCase().slice(0, -1)));
  const knownCity = cities.find((city) => lowerCaseText.includes(city.replace('City Of ', '').toLowerCase()));
  const knownInsurer = insurers.find(({ code }) => lowerCaseText.includes(code));
  return {
    specialist: specialty?.name ?? '',
    location: knownCity ?? cityPattern.exec(messageText)?.[1] ?? '',
    hospitalname: hospitals.find(containsName)?.name ?? null,
    hmo: knownInsurer?.name ?? insurerPattern.exec(messageText)?.[1] ?? '',
    appointmentdate: dayPattern.exec(messageText)?.[1] ?? null,
    appointmenttime: timePattern.exec(lowerCaseText)?.[1] ?? null,
  };
}

/** Creates the assistant's response to a message: search criteria, a text, or the end of the conversation. */
export function answerMessage(messageText: string) {
  const lowerCaseText = messageText.toLowerCase();
  if (/end conversation|\bbye\b|that'?s all/.test(lowerCaseText)) return { endsession: true };

  const searcharguments = findSearchCriteria(messageText);
  const hasCriteria = Object.values(searcharguments).some(Boolean);
  if (hasCriteria) return { searcharguments };

  if (/cost|fee|price|how much/.test(lowerCaseText))
    return { message: 'Each doctor’s profile shows the fee of every clinic.' };
  if (/\b(thanks?|salamat|hello|hi)\b/.test(lowerCaseText))
    return { message: 'I’m glad to help. Which doctors shall I look for?' };
  return { notvalid: true };
}
