import { SeededRandom } from '../../random.ts';
import { type Clinic, type ClinicFacts, createClinic } from '../clinic.ts';
import { createDoctor, type Doctor } from '../doctor.ts';
import { insurers } from '../insurers.ts';
import { hospitals } from './places.ts';
import { type Specialty, specialties } from './specialties.ts';
import { firstNames, lastNames, questions, schools } from './words.ts';

type Choices<Item> = [Item, ...Item[]];

const weeks: Choices<number[]> = [[0, 2, 4], [1, 3], [1, 3, 5], [0, 1, 2, 3, 4], [5], [0, 3], [2, 5, 6]];
const daytimes: Choices<[string, string]> = [
  ['08:00', '12:00'],
  ['09:00', '11:30'],
  ['10:00', '15:00'],
  ['13:00', '17:00'],
  ['14:00', '16:00'],
];
const evenings: Choices<[string, string]> = [
  ['17:00', '20:00'],
  ['18:30', '21:00'],
];

/** The directory's doctors but for those written by hand: the same people in every run, the specialties mixed. */
export function seededDoctors(): Doctor[] {
  const random = new SeededRandom('directory');
  const tags = new Set<string>();
  return specialties
    .flatMap((specialty) => Array.from({ length: specialty.doctors }, () => ({ specialty, place: random.next() })))
    .sort((a, b) => a.place - b.place)
    .map(({ specialty }, place) => seededDoctor(random, specialty, 101 + place, tags));
}

function seededDoctor(random: SeededRandom, specialty: Specialty, number: number, tags: Set<string>): Doctor {
  const gender = random.pick(['female', 'male'] as const);
  const [first, mothers, last] = [random.pick(firstNames[gender]), random.pick(lastNames), random.pick(lastNames)];
  const middle = mothers === last ? 'Soliman' : mothers;
  const letters = `${first[0]}${last}`
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z]/g, '');
  const usertag = tags.has(letters.slice(0, 8)) ? letters.slice(0, 5) + number : letters.slice(0, 8);
  tags.add(usertag);

  const since = random.between(1990, 2021);
  const [trainedAt, fellowAt] = [random.pick(hospitals), random.pick(hospitals)];
  const subspecialties = specialty.subspecialties.filter(() => random.next() < 0.4);
  const they = gender === 'male' ? 'He' : 'She';
  const about = [
    `Dr. ${last} sees patients for ${specialty.treats}.`,
    `${they} trained at ${trainedAt.name} and has been in practice since ${since}.`,
    `${they} speaks English and Filipino, and takes the time to explain each test and each medicine before you go home.`,
  ];
  return createDoctor({
    id: `doctor${number}`,
    usertag,
    names: [first, middle, last],
    gender,
    title: `MD, ${random.pick(['F', 'D'])}${specialty.society}`,
    specialty: specialty.name,
    subspecialties,
    since,
    ages: specialty.name === 'Pediatrics' ? { max: 18 } : {},
    about: about.slice(0, random.between(1, 3)).join(' '),
    school: { name: random.pick(schools), year: String(since - 5) },
    residency: { name: trainedAt.name, year: String(since - 1) },
    fellowship: subspecialties.map((name) => ({ name, hospital: fellowAt.name, year: String(since + 2) })),
    faqs: questions.slice(0, random.between(0, questions.length)),
    replyHours: random.pick([24, 24, 48, 72]),
    announcement: number % 9 === 2,
    hasPortrait: number % 12 !== 0,
    clinics: seededClinics(random, number),
  });
}

function seededClinics(random: SeededRandom, number: number): Clinic[] {
  const home = random.pick(hospitals);
  const second = hospitals.find((other) => other.city === home.city && other !== home);
  const fee = random.between(8, 30) * 50;
  const cards = insurers.filter(() => random.next() < 0.4).map(({ code }) => code);
  const awayIn = random.next() < 0.3 ? [0, 1, 2].map((day) => day + (number % 5)) : [];
  const shared = { fee, awayIn, city: home.city };
  const hours = (times: Choices<[string, string]>): ClinicFacts['hours'][number] => [
    random.pick(weeks),
    ...random.pick(times),
  ];
  const visit = ({ name, address }: typeof home) => ({
    ...shared,
    name,
    address: `Room ${random.between(2, 9)}${random.between(10, 24)}, ${address}`,
    hours: random.next() < 0.2 ? [hours(daytimes), hours(evenings)] : [hours(daytimes)],
    hmos: cards,
    scheduletype: random.pick(['By Appointment', 'Walk-In and Appointment']),
  });
  const online = {
    ...shared,
    name: 'Online Clinic',
    address: '',
    fee: fee - 100,
    online: true,
    paidInApp: random.next() < 0.5,
    hours: [hours([...daytimes, ...evenings, ...evenings])],
    hmos: cards.slice(0, 2),
  };
  const kind = random.pick(['visits', 'online', 'both', 'both', 'both']);
  const all: Omit<ClinicFacts, 'id'>[] = [
    ...(kind === 'online' ? [] : [visit(home)]),
    ...(kind !== 'online' && second && random.next() < 0.4 ? [visit(second)] : []),
    ...(kind === 'visits' ? [] : [online]),
    ...(number % 20 === 0 ? [{ ...visit(random.pick(hospitals)), hidden: true }] : []),
  ];
  return all.map((facts, place) => createClinic({ ...facts, id: `clinic${number}${place + 1}` }));
}
