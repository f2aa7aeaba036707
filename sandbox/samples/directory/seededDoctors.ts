import { SeededRandom } from '../../random.ts';
import { type Clinic, type ClinicOptions, createClinic } from '../clinic.ts';
import { createDoctor, type Doctor } from '../doctor.ts';
import { insurers } from '../insurers.ts';
import { hospitals } from './places.ts';
import { type Specialty, specialties } from './specialties.ts';
import { doctorFAQs, firstNames, lastNames, schools } from './words.ts';

type Choices<Item> = [Item, ...Item[]];
type OpeningHours = [from: string, to: string];

/** The weekdays on which a clinic can be open; 0 is Monday. */
const weekdayChoices: Choices<number[]> = [[0, 2, 4], [1, 3], [1, 3, 5], [0, 1, 2, 3, 4], [5], [0, 3], [2, 5, 6]];
const daytimeHours: Choices<OpeningHours> = [
  ['08:00', '12:00'],
  ['09:00', '11:30'],
  ['10:00', '15:00'],
  ['13:00', '17:00'],
  ['14:00', '16:00'],
];
const eveningHours: Choices<OpeningHours> = [
  ['17:00', '20:00'],
  ['18:30', '21:00'],
];

/** The number of the first doctor in this file. The doctors in `doctors.ts` have lower numbers. */
const firstDoctorNumber = 101;

/** Creates most doctors of the directory. Their random data is the same in every run. */
export function createSeededDoctors(): Doctor[] {
  const random = new SeededRandom('directory');
  const usedTags = new Set<string>();
  // This list contains each specialty several times: once for each doctor.
  const doctorSpecialties = specialties.flatMap((specialty) =>
    Array.from({ length: specialty.doctorCount }, () => ({ specialty, sortKey: random.next() })),
  );
  const shuffledDoctorSpecialties = doctorSpecialties.sort((a, b) => a.sortKey - b.sortKey);
  return shuffledDoctorSpecialties.map(({ specialty }, index) =>
    createSeededDoctor({ random, specialty, doctorNumber: firstDoctorNumber + index, usedTags }),
  );
}

type SeededDoctorOptions = { random: SeededRandom; specialty: Specialty; doctorNumber: number; usedTags: Set<string> };

// Keep the order of the calls to `random`. A change would generate other doctors.
function createSeededDoctor({ random, specialty, doctorNumber, usedTags }: SeededDoctorOptions): Doctor {
  const gender = random.pick(['female', 'male'] as const);
  const firstName = random.pick(firstNames[gender]);
  const mothersLastName = random.pick(lastNames);
  const lastName = random.pick(lastNames);
  const middleName = mothersLastName === lastName ? 'Soliman' : mothersLastName;
  const usertag = createUsertag(firstName, lastName, doctorNumber, usedTags);

  const practicingSince = random.between(1990, 2021);
  const residencyHospital = random.pick(hospitals);
  const fellowshipHospital = random.pick(hospitals);
  const subspecialties = specialty.subspecialties.filter(() => random.next() < 0.4);
  const pronoun = gender === 'male' ? 'He' : 'She';
  const sentences = [
    `Dr. ${lastName} sees patients for ${specialty.treatedConditions}.`,
    `${pronoun} trained at ${residencyHospital.name} and has been in practice since ${practicingSince}.`,
    `${pronoun} speaks English and Filipino, and takes the time to explain each test and each medicine before you go home.`,
  ];
  return createDoctor({
    id: `doctor${doctorNumber}`,
    usertag,
    names: [firstName, middleName, lastName],
    gender,
    title: `MD, ${random.pick(['F', 'D'])}${specialty.societyAcronym}`,
    specialty: specialty.name,
    subspecialties,
    practicingSince,
    patientAges: specialty.name === 'Pediatrics' ? { max: 18 } : {},
    description: sentences.slice(0, random.between(1, 3)).join(' '),
    school: { name: random.pick(schools), year: String(practicingSince - 5) },
    residency: { name: residencyHospital.name, year: String(practicingSince - 1) },
    fellowship: subspecialties.map((name) => ({
      name,
      hospital: fellowshipHospital.name,
      year: String(practicingSince + 2),
    })),
    faqs: doctorFAQs.slice(0, random.between(0, doctorFAQs.length)),
    replyHours: random.pick([24, 24, 48, 72]),
    hasAnnouncement: doctorNumber % 9 === 2,
    hasDrawnPortrait: doctorNumber % 12 !== 0,
    clinics: createSeededClinics(random, doctorNumber),
  });
}

/** Creates a usertag: a unique name of at most eight characters, such as "jnavarro" for Joaquin Navarro. */
function createUsertag(firstName: string, lastName: string, doctorNumber: number, usedTags: Set<string>): string {
  const letters = `${firstName[0]}${lastName}`
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z]/g, '');
  const shortTag = letters.slice(0, 8);
  const usertag = usedTags.has(shortTag) ? letters.slice(0, 5) + doctorNumber : shortTag;
  usedTags.add(usertag);
  return usertag;
}

// Keep the order of the calls to `random`. A change would generate other clinics.
function createSeededClinics(random: SeededRandom, doctorNumber: number): Clinic[] {
  const mainHospital = random.pick(hospitals);
  const secondHospital = hospitals.find((hospital) => hospital.city === mainHospital.city && hospital !== mainHospital);
  const fee = random.between(8, 30) * 50;
  const hmos = insurers.filter(() => random.next() < 0.4).map(({ code }) => code);
  const isClosedForThreeDays = random.next() < 0.3;
  const closedDayOffsetsFromToday = isClosedForThreeDays ? [0, 1, 2].map((day) => day + (doctorNumber % 5)) : [];
  const sharedOptions = { fee, closedDayOffsetsFromToday, city: mainHospital.city };

  const pickHours = (hourChoices: Choices<OpeningHours>): ClinicOptions['hours'][number] => [
    random.pick(weekdayChoices),
    ...random.pick(hourChoices),
  ];
  const createOnsiteOptions = ({ name, address }: typeof mainHospital) => ({
    ...sharedOptions,
    name,
    address: `Room ${random.between(2, 9)}${random.between(10, 24)}, ${address}`,
    hours: random.next() < 0.2 ? [pickHours(daytimeHours), pickHours(eveningHours)] : [pickHours(daytimeHours)],
    hmos,
    scheduletype: random.pick(['By Appointment', 'Walk-In and Appointment']),
  });
  const onlineOptions = {
    ...sharedOptions,
    name: 'Online Clinic',
    address: '',
    fee: fee - 100,
    isOnline: true,
    isPaidInApp: random.next() < 0.5,
    hours: [pickHours([...daytimeHours, ...eveningHours, ...eveningHours])],
    hmos: hmos.slice(0, 2),
  };

  const consultationType = random.pick(['onsite', 'online', 'both', 'both', 'both']);
  const clinics: Omit<ClinicOptions, 'id'>[] = [];
  if (consultationType !== 'online') {
    clinics.push(createOnsiteOptions(mainHospital));
    if (secondHospital && random.next() < 0.4) clinics.push(createOnsiteOptions(secondHospital));
  }
  if (consultationType !== 'onsite') clinics.push(onlineOptions);
  const hasHiddenClinic = doctorNumber % 20 === 0;
  if (hasHiddenClinic) clinics.push({ ...createOnsiteOptions(random.pick(hospitals)), isHidden: true });
  return clinics.map((options, index) => createClinic({ ...options, id: `clinic${doctorNumber}${index + 1}` }));
}
