import type { Hono } from 'hono';

import type { DoctorDose, PastConsultation } from '@/modules/healthRecords/schemas';

import { dayToISO, formatPhilippineDay } from '../../philippineDays.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointmentFeature } from '../appointments/appointments.ts';
import { receivedFileFeature } from '../receivedFiles/receivedFiles.ts';
import { type Child, childStoreFeature, respondWithData, sortNewestFirst } from './childStore.ts';

/**
 * Returns the number of a dose among the child's doses of the same vaccine, starting with 1. Boosters and combination
 * vaccines count too. For a combination vaccine, returns the number for its first component.
 */
export function getDoseNumber({ doses }: Child, countedDose: DoctorDose): number {
  const [vaccineID = countedDose.id] = countedDose.components ?? [];
  const lastDate = countedDose.date ?? '';
  const dosesOfVaccine = doses.filter(({ id, components = [] }) => [id, ...components].includes(vaccineID));
  return dosesOfVaccine.filter(({ date = '' }) => date <= lastDate).length;
}

/** Returns the doses that the child got on a calendar day, such as "2026-03-01". */
const getDosesOfDay = (child: Child, day: string) =>
  child.doses
    .filter(({ date }) => date === dayToISO(day))
    .map((dose) => ({ name: dose.name, brand: dose.brand, doseno: getDoseNumber(child, dose) }));

function getFilesOfDay(sandbox: Sandbox, { patientRecord }: Child, day: string) {
  const { getFilesOfRecord } = sandbox.getFeature(receivedFileFeature);
  return getFilesOfRecord(patientRecord)
    .filter(({ sender, received }) => sender === 'doctor' && formatPhilippineDay(Date.parse(received)) === day)
    .map(({ uploadid, pagetype, received }) => ({ uploadid, pagetype, received }));
}

/** Returns the completed appointments of the child, and the earlier visits from the sample data. */
function getVisitsNewestFirst(sandbox: Sandbox, child: Child): PastConsultation[] {
  const bookings = sandbox.getFeature(appointmentFeature).appointmentStore.findByRecord(child.patientRecord);
  const completedVisits = bookings
    .filter(({ status }) => status === 'Complete')
    .map(({ id, day, time, clinic, status }) => ({
      // `pqeid` identifies an appointment in the clinic's queue.
      pqeid: `queue-${id}`,
      date: dayToISO(day),
      starttime: time ? dayToISO(day, time) : undefined,
      clinicname: clinic.name,
      status,
      immunizations: getDosesOfDay(child, day),
      files: getFilesOfDay(sandbox, child, day),
    }));

  /** Returns the last two heights ("Ht") or weights ("Wt") until this date. */
  const getLastTwoMeasurements = (measurementType: 'Ht' | 'Wt', lastDate = '') =>
    sortNewestFirst(child.measurements)
      .filter(({ type, date }) => type === measurementType && date <= lastDate)
      .slice(0, 2)
      .map(({ value = 0, date }) => ({ value, date }));
  const allVisits = sortNewestFirst<PastConsultation>([...completedVisits, ...child.visits]);
  return allVisits.map((visit) => ({
    ...visit,
    appointmentdate: visit.date,
    latestvitals: {
      heights: getLastTwoMeasurements('Ht', visit.date),
      weights: getLastTwoMeasurements('Wt', visit.date),
    },
  }));
}

export function addVisitRoutes(api: Hono, sandbox: Sandbox) {
  const { requireChild } = sandbox.getFeature(childStoreFeature);

  api.get('/lastvisit', (context) => {
    const [newestVisit] = getVisitsNewestFirst(sandbox, requireChild(context));
    return respondWithData(context, newestVisit);
  });
  api.get('/pastconsultations', (context) => {
    const { offset = 0, limit = 10 } = context.req.query();
    const firstIndex = Number(offset);
    const visits = getVisitsNewestFirst(sandbox, requireChild(context));
    return respondWithData(context, visits.slice(firstIndex, firstIndex + Number(limit)));
  });
  api.get('/consultationdetails', (context) => {
    const visits = getVisitsNewestFirst(sandbox, requireChild(context));
    const requestedVisitID = context.req.query('pqeid');
    const visit = visits.find(({ pqeid: visitID }) => visitID === requestedVisitID);
    return respondWithData(context, visit);
  });
}
