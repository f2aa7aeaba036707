import type { Clinic } from './clinic.ts';

type Degree = { name: string; year: string };

/** A doctor, with the field names that the API and the directory share. */
export type Doctor = ReturnType<typeof createDoctor>;

type DoctorFacts = {
  id: string;
  /** Short enough to be typed: it also ends the address of the doctor's page. */
  usertag: string;
  names: [first: string, middle: string, last: string];
  gender: 'male' | 'female';
  title?: string;
  specialty: string;
  subspecialties?: string[];
  since: number;
  clinics: Clinic[];
  about: string;
  school: Degree;
  residency: Degree;
  ages?: { min?: number; max?: number };
  bookable?: boolean;
  /** No person but a clinic, whose name stands in the first of the `names`. */
  provider?: boolean;
  /** The usertag of whoever takes this doctor's bookings. */
  bookedThrough?: string;
  hasPortrait?: boolean;
  /** Among these samples. The others are drawn, which a browser shows everywhere but a phone doesn't. */
  photo?: string;
  announcement?: boolean;
  replyHours?: number;
  fellowship?: (Degree & { hospital: string })[];
  faqs?: { question: string; answer: string }[];
};

export function createDoctor({ id, usertag, names, gender, specialty, clinics, ...facts }: DoctorFacts) {
  const [firstname, middlename, lastname] = names;
  const { title = 'MD', subspecialties = [], bookable = true, ages = {}, provider = false } = facts;
  const drawing = (facts.hasPortrait ?? !provider) ? `/portraits/${usertag}.svg` : '';
  const portrait = facts.photo ? `/samples/${facts.photo}` : drawing;
  return {
    id,
    doctorid: id,
    usertag,
    profiletag: usertag,
    uri: usertag,
    name: `${firstname} ${lastname}`.trim(),
    firstname,
    middlename,
    lastname,
    title,
    /** The directory's own way of telling it. */
    gender: gender === 'male' ? '0' : '1',
    image: portrait,
    profile_url: portrait,
    status: 'active',
    provider,
    hideSalutation: false,
    mainspecialty: specialty,
    professional: {
      mainspecialty: specialty,
      specialty: [specialty],
      subspecialty: subspecialties,
      practicingSince: facts.since,
    },
    description: facts.about,
    education: { medicalschool: facts.school, residency: facts.residency },
    fellowship: facts.fellowship ?? [],
    localcertification: [{ name: `Philippine Board of ${specialty}` }],
    internationalcertification: [],
    organization: ['Philippine Medical Association'],
    faqs: facts.faqs ?? [],
    bookable,
    PreventBooking: bookable ? '0' : '1',
    BookingRedirect: facts.bookedThrough ? { usertag: facts.bookedThrough } : undefined,
    hasAnnouncement: facts.announcement ?? false,
    BookingReplyTimeGuarantee: facts.replyHours ?? 24,
    BookingMinMaxAge: ages,
    LatestBookingTimeNoSlotReference: 'ends',
    LatestBookingTimeNoSlotMinutes: 60,
    clinics,
    hmos: cardsOf(clinics),
  };
}

/** By card, where and on which days it counts: bit 0 is Monday. */
function cardsOf(clinics: Clinic[]) {
  const codes = [...new Set(clinics.flatMap((clinic) => clinic.hmos))];
  const daysOf = ({ schedule }: Clinic) => schedule.reduce((days, { dayofweek }) => days | (1 << dayofweek), 0);
  const scheduleOf = (code: string) =>
    clinics
      .filter((clinic) => clinic.hmos.includes(code))
      .map((clinic) => ({
        clinicid: clinic.clinicid,
        f2favailability: clinic.onsite ? daysOf(clinic) : 0,
        virtualavailability: clinic.virtual ? daysOf(clinic) : 0,
      }));
  return Object.fromEntries(codes.map((hmocode) => [hmocode, { hmocode, schedule: scheduleOf(hmocode) }]));
}
