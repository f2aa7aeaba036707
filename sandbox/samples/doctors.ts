/*
 * Defines five doctors by hand, each with its clinics written inside it, as one array that is
 * built when the module loads. The entries differ on purpose-relevant points: an age limit, two
 * sets of hours at one clinic, online clinics, payment in the app, and a doctor without clinics or
 * bookings. In clinic ids the first digit is the doctor's number and the second counts that
 * doctor's clinics, so `clinic21` is the first clinic of `doctor2`. `doctorWith` searches this
 * same array.
 */
import { clinic } from './clinic.ts';
import { type Doctor, doctor } from './doctor.ts';

/**
 * Monday to Friday, with 0 as Monday, like the bit mask in `doctor.ts`, where these five days give
 * 31. The hours in `partners.ts` count from Sunday instead, so there the same numbers would mean
 * Sunday to Thursday.
 */
const weekdays = [0, 1, 2, 3, 4];
/**
 * Adds Saturday (5) and Sunday (6) in a new array, which leaves `weekdays` as it is. Several
 * clinics receive this one array, so it must not be changed in place.
 */
const everyDay = [...weekdays, 5, 6];

/** The doctors of the sandbox, for patient records, bookings and the directory alike. */
export const doctors: Doctor[] = [
  doctor({
    id: 'doctor1',
    usertag: 'cmanalo',
    names: ['Cristina', 'Ilagan', 'Manalo'],
    gender: 'female',
    specialty: 'Pediatrics',
    since: 2006,
    ages: { max: 18 },
    about:
      'Cares for children from their first day to their eighteenth birthday, with time for the questions of parents.',
    school: { name: 'University of Santo Tomas', year: '2001' },
    residency: { name: 'Philippine Children’s Medical Center', year: '2005' },
    clinics: [
      clinic({
        id: 'clinic11',
        name: 'Matalino Children’s Clinic',
        address: '27 Matalino Street, Diliman, Quezon City',
        city: 'Quezon City',
        fee: 700,
        hours: [[everyDay, '08:00', '17:00']],
        hmos: ['maagap', 'lingap'],
      }),
      clinic({
        id: 'clinic12',
        name: 'Online Clinic',
        address: '',
        city: 'Quezon City',
        fee: 600,
        online: true,
        paidInApp: true,
        hours: [[everyDay, '18:00', '21:00']],
        hmos: ['maagap'],
      }),
    ],
  }),
  doctor({
    id: 'doctor2',
    usertag: 'rvillare',
    names: ['Ramon', 'Ocampo', 'Villareal'],
    gender: 'male',
    title: 'MD, FPCP',
    specialty: 'Internal Medicine',
    subspecialties: ['Hypertension', 'Diabetes'],
    since: 1998,
    about: 'Follows adults with high blood pressure and diabetes, in Makati and online.',
    school: { name: 'University of the Philippines Manila', year: '1992' },
    residency: { name: 'Philippine General Hospital', year: '1996' },
    clinics: [
      clinic({
        id: 'clinic21',
        name: 'Salcedo Medical Suites',
        address: 'Unit 804, 112 Leviste Street, Salcedo Village, Makati City',
        city: 'City Of Makati',
        fee: 900,
        hours: [
          [everyDay, '09:00', '12:00'],
          [[1, 3], '14:00', '17:00'],
        ],
        hmos: ['maagap'],
      }),
      clinic({
        id: 'clinic22',
        name: 'Online Clinic',
        address: '',
        city: 'City Of Makati',
        fee: 800,
        online: true,
        hours: [[everyDay, '13:00', '22:00']],
        hmos: ['maagap', 'lingap'],
      }),
    ],
  }),
  doctor({
    id: 'doctor3',
    usertag: 'pdizon',
    names: ['Patricia', 'Sarmiento', 'Dizon'],
    gender: 'female',
    title: 'MD, FPDS',
    specialty: 'Dermatology',
    since: 2012,
    about: 'Treats skin, hair and nails, and sends pictures of what to look out for.',
    school: { name: 'Ateneo School of Medicine', year: '2007' },
    residency: { name: 'Jose R. Reyes Memorial Medical Center', year: '2011' },
    clinics: [
      clinic({
        id: 'clinic31',
        name: 'Kapitolyo Skin Center',
        address: '9 East Capitol Drive, Kapitolyo, Pasig City',
        city: 'City Of Pasig',
        fee: 1000,
        hours: [[[1, 3, 5], '10:00', '18:00']],
      }),
    ],
  }),
  doctor({
    id: 'doctor4',
    usertag: 'mtolenti',
    names: ['Miguel', 'Yap', 'Tolentino'],
    gender: 'male',
    title: 'MD, FPCC',
    specialty: 'Cardiology',
    since: 2003,
    about: 'Looks after hearts in Cebu, from the first check-up to the years after an operation.',
    school: { name: 'Cebu Institute of Medicine', year: '1997' },
    residency: { name: 'Philippine Heart Center', year: '2002' },
    clinics: [
      clinic({
        id: 'clinic41',
        name: 'Osmeña Heart Clinic',
        address: 'Osmeña Boulevard, Cebu City',
        city: 'City Of Cebu',
        fee: 1200,
        paidInApp: true,
        hours: [[weekdays, '08:00', '15:00']],
        hmos: ['lingap'],
      }),
    ],
  }),
  doctor({
    id: 'doctor5',
    usertag: 'emagsino',
    names: ['Ernesto', 'Cuevas', 'Magsino'],
    gender: 'male',
    specialty: 'Orthopedics',
    since: 1985,
    bookable: false,
    about: 'Has retired from practice and takes no more bookings.',
    school: { name: 'Far Eastern University', year: '1979' },
    residency: { name: 'Philippine Orthopedic Center', year: '1984' },
    clinics: [],
  }),
];

/**
 * Compares the whole usertag, including upper and lower case, and returns the shared object from
 * the array, not a copy. `cmanalo` finds the first doctor, but the id `doctor1` finds nothing. The
 * insurer's doctors in `insurerDoctors.ts` aren't in this array, so their usertags give undefined
 * too.
 */
export const doctorWith = (usertag: string): Doctor | undefined => doctors.find((known) => known.usertag === usertag);
