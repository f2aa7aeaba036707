import { type ClinicFacts, createClinic } from './clinic.ts';
import { createDoctor } from './doctor.ts';

/** The insurer that has a queue of its own, with its id in the directory. */
export const queueInsurer = { code: 'zirarira', name: 'Rera Doduva', id: 78 };

const desk = (usertag: string, specialty: string, hours: ClinicFacts['hours']) =>
  createDoctor({
    id: `doctor-${usertag}`,
    usertag,
    names: [`${queueInsurer.name} ${specialty}`, '', ''],
    gender: 'female',
    provider: true,
    title: '',
    specialty,
    since: 2020,
    about: 'For members. You see whoever is on duty.',
    school: { name: '', year: '' },
    residency: { name: '', year: '' },
    clinics: [
      createClinic({
        id: `clinic-${usertag}`,
        name: 'Online Clinic',
        address: '',
        city: 'City Of Cebu',
        fee: 0,
        online: true,
        hours,
      }),
    ],
  });

/** Its doctors, whom the directory doesn't list; the last one is off duty at first. */
export const insurerDoctors = [
  desk('rera-doduva1', 'Primary Care', [[[0, 1, 2, 3, 4, 5, 6], '07:00', '22:00']]),
  desk('zirarira-cardiology', 'Cardiology', [[[0, 1, 2, 3, 4], '09:00', '17:00']]),
  desk('zirarira-test', 'Pulmonology', [[[1, 3], '13:00', '16:00']]),
];
