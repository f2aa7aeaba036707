import { day, toISO } from '../../clock.ts';
import { formatPhilippineDay } from '../../philippineDays.ts';
import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import { type Family, requireDoctor } from '../samplePatients/family.ts';
import type { AppointmentsDesk } from './appointments.ts';
import { findNextOpenDay } from './blockOff.ts';

export const clinicOf = ({ clinics, name }: Doctor, isVirtual: boolean): Clinic => {
  const clinic = clinics.find(({ virtual }) => virtual === isVirtual);
  if (!clinic) throw new Error(`${name} has no such clinic.`);
  return clinic;
};

/** One of each for a sample family: today, next week, asked for, refused, and an invitation. */
export function addSamples({ book, invites, now }: AppointmentsDesk, { account, own, daughters, more }: Family) {
  const accountid = account.id;
  const of = ({ doctor, patient }: typeof own, virtual: boolean, record = own) => {
    return { accountid, record, doctor, patient, clinic: clinicOf(doctor, virtual) };
  };
  const online = of(own, true);
  const visit = of(daughters, false, daughters);
  const onlineForDaughter = of(daughters, true, daughters);
  const on = (clinic: Clinic, daysOn: number) => findNextOpenDay(clinic, now(), daysOn);

  const today = { day: formatPhilippineDay(now()), time: '21:30', ahead: 2 };
  book.add({ ...online, ...today, status: 'Queued', complaint: 'Blood pressure check' });
  book.add({ ...visit, day: on(visit.clinic, 7), time: '09:30', status: 'Queued', complaint: 'Vaccination' });
  book.add({ ...onlineForDaughter, day: on(onlineForDaughter.clinic, 3), complaint: 'Cough for three days' });
  book.add({
    ...of(own, false),
    day: formatPhilippineDay(now(), -3),
    status: 'Denied',
    reason: 'The clinic is closed on that day.',
    complaint: 'Laboratory results',
  });
  for (const record of more)
    book.add({ ...of(record, false, record), day: on(clinicOf(record.doctor, false), 7), status: 'Queued' });

  const doctor = requireDoctor('mtolenti');
  const clinic = clinicOf(doctor, false);
  invites.add({
    accountid,
    doctor,
    clinic,
    patient: own.patient,
    day: on(clinic, 5),
    preferredtime: '10:00',
    expirydate: toISO(now() + 4 * day),
    reasonforvisit: 'Follow-up of your heart check-up',
  });
}
