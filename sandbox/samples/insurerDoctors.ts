import { type ClinicOptions, createClinic } from './clinic.ts';
import { createDoctor } from './doctor.ts';

/**
 * An insurer that has its own doctors. Its members wait for these doctors in an online queue. `id` is the insurer's id
 * in the directory.
 */
export const queueInsurer = { code: 'zirarira', name: 'Rera Doduva', id: 78 };

const createInsurerDoctor = (usertag: string, specialty: string, hours: ClinicOptions['hours']) =>
  createDoctor({
    id: `doctor-${usertag}`,
    usertag,
    names: [`${queueInsurer.name} ${specialty}`, '', ''],
    gender: 'female',
    isProvider: true,
    title: '',
    specialty,
    practicingSince: 2020,
    description: 'For members. You see whoever is on duty.',
    school: { name: '', year: '' },
    residency: { name: '', year: '' },
    clinics: [
      createClinic({
        id: `clinic-${usertag}`,
        name: 'Online Clinic',
        address: '',
        city: 'City Of Cebu',
        fee: 0,
        isOnline: true,
        hours,
      }),
    ],
  });

export const insurerDoctors = [
  createInsurerDoctor('rera-doduva1', 'Primary Care', [[[0, 1, 2, 3, 4, 5, 6], '07:00', '22:00']]),
  createInsurerDoctor('zirarira-cardiology', 'Cardiology', [[[0, 1, 2, 3, 4], '09:00', '17:00']]),
  createInsurerDoctor('zirarira-test', 'Pulmonology', [[[1, 3], '13:00', '16:00']]),
];
