import type { Clinic } from './clinic.ts';

type Degree = { name: string; year: string };

/**
 * Contains the fields for the main back end and for the doctor directory, so some values exist twice. `createListing`
 * removes the fields that the directory doesn't have.
 */
export type Doctor = ReturnType<typeof createDoctor>;

type DoctorOptions = {
  id: string;
  /** The doctor's unique name in URLs. It is short, so that people can type it. */
  usertag: string;
  names: [first: string, middle: string, last: string];
  gender: 'male' | 'female';
  title?: string;
  specialty: string;
  subspecialties?: string[];
  practicingSince: number;
  clinics: Clinic[];
  description: string;
  school: Degree;
  residency: Degree;
  patientAges?: { min?: number; max?: number };
  isBookable?: boolean;
  /** Whether this is a clinic instead of a person. The first of the `names` is then the clinic's name. */
  isProvider?: boolean;
  /** The usertag of the doctor or clinic that takes this doctor's bookings. */
  bookingRecipientUsertag?: string;
  /** Whether a doctor without a photo gets an SVG drawing. Phones can't show such drawings in all places. */
  hasDrawnPortrait?: boolean;
  /** The name of a photo in this folder. */
  photoFile?: string;
  hasAnnouncement?: boolean;
  /** The clinic promises to respond to a booking within this number of hours. */
  replyHours?: number;
  fellowship?: (Degree & { hospital: string })[];
  faqs?: { question: string; answer: string }[];
};

export function createDoctor({
  id,
  usertag: urlName,
  names,
  gender,
  title = 'MD',
  specialty,
  subspecialties = [],
  practicingSince,
  clinics,
  description,
  school,
  residency,
  patientAges = {},
  isBookable = true,
  isProvider = false,
  bookingRecipientUsertag,
  hasDrawnPortrait = !isProvider,
  photoFile,
  hasAnnouncement = false,
  replyHours = 24,
  fellowship = [],
  faqs = [],
}: DoctorOptions) {
  const [firstname, middlename, lastname] = names;
  const drawingPath = hasDrawnPortrait ? `/portraits/${urlName}.svg` : '';
  const portraitPath = photoFile ? `/samples/${photoFile}` : drawingPath;
  return {
    id,
    doctorid: id,
    usertag: urlName,
    profiletag: urlName,
    uri: urlName,
    name: `${firstname} ${lastname}`.trim(),
    firstname,
    middlename,
    lastname,
    title,
    gender: gender === 'male' ? '0' : '1',
    image: portraitPath,
    profile_url: portraitPath,
    status: 'active',
    provider: isProvider,
    hideSalutation: false,
    mainspecialty: specialty,
    professional: {
      mainspecialty: specialty,
      specialty: [specialty],
      subspecialty: subspecialties,
      practicingSince,
    },
    description,
    education: { medicalschool: school, residency },
    fellowship,
    localcertification: [{ name: `Philippine Board of ${specialty}` }],
    internationalcertification: [],
    organization: ['Philippine Medical Association'],
    faqs,
    bookable: isBookable,
    PreventBooking: isBookable ? '0' : '1',
    BookingRedirect: bookingRecipientUsertag ? { usertag: bookingRecipientUsertag } : undefined,
    hasAnnouncement,
    BookingReplyTimeGuarantee: replyHours,
    BookingMinMaxAge: patientAges,
    LatestBookingTimeNoSlotReference: 'ends',
    LatestBookingTimeNoSlotMinutes: 60,
    clinics,
    hmos: createSchedulesByInsurer(clinics),
  };
}

/** Returns a bit mask of the weekdays on which the clinic is open. The lowest bit is Monday. */
const getWeekdayMask = ({ schedule }: Clinic) => schedule.reduce((mask, { dayofweek }) => mask | (1 << dayofweek), 0);

/**
 * For each insurer, lists the clinics that accept its health card. `f2favailability` contains the weekdays for visits
 * to the clinic (face to face).
 */
function createSchedulesByInsurer(clinics: Clinic[]) {
  const insurerCodes = new Set(clinics.flatMap(({ hmos: acceptedInsurers }) => acceptedInsurers));
  const scheduleEntries = [...insurerCodes].map((insurerCode) => {
    const acceptingClinics = clinics.filter(({ hmos: acceptedInsurers }) => acceptedInsurers.includes(insurerCode));
    const schedule = acceptingClinics.map((clinic) => ({
      clinicid: clinic.clinicid,
      f2favailability: clinic.onsite ? getWeekdayMask(clinic) : 0,
      virtualavailability: clinic.virtual ? getWeekdayMask(clinic) : 0,
    }));
    return [insurerCode, { hmocode: insurerCode, schedule }] as const;
  });
  return Object.fromEntries(scheduleEntries);
}
