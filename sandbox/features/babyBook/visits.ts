import type { Hono } from 'hono';

import type { DoctorDose, PastConsultation } from '@/modules/healthRecords/schemas';

import { formatPhilippineDay, toInstant } from '../../philippineDays.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointments } from '../appointments/appointments.ts';
import { receivedFiles } from '../receivedFiles/receivedFiles.ts';
import { type Child, childBook, newestFirst, respond } from './ChildBook.ts';

/** Counted through, with boosters and those in a combination, which goes by its first vaccine. */
export const doseNumber = ({ doses }: Child, { id, components: [vaccine = id] = [], date = '' }: DoctorDose): number =>
  doses.filter((dose) => [dose.id, ...(dose.components ?? [])].includes(vaccine) && (dose.date ?? '') <= date).length;

const dosesOn = (child: Child, day: string) =>
  child.doses
    .filter(({ date }) => date === toInstant(day))
    .map((dose) => ({ name: dose.name, brand: dose.brand, doseno: doseNumber(child, dose) }));

const filesOn = (sandbox: Sandbox, { record }: Child, day: string) =>
  sandbox
    .use(receivedFiles)
    .of(record)
    .filter(({ sender, received }) => sender === 'doctor' && formatPhilippineDay(Date.parse(received)) === day)
    .map(({ uploadid, pagetype, received }) => ({ uploadid, pagetype, received }));

/** The history, and what the clinic has finished since; the newest first. */
function visitsOf(sandbox: Sandbox, child: Child): PastConsultation[] {
  const finished = sandbox
    .use(appointments)
    .book.ofRecord(child.record)
    .filter(({ status }) => status === 'Complete')
    .map(({ id, day, time, clinic, status }) => ({
      pqeid: `queue-${id}`,
      date: toInstant(day),
      starttime: time ? toInstant(day, time) : undefined,
      clinicname: clinic.name,
      status,
      immunizations: dosesOn(child, day),
      files: filesOn(sandbox, child, day),
    }));

  const latest = (kind: string, until = '') =>
    newestFirst(child.measurements)
      .filter(({ type, date }) => type === kind && date <= until)
      .slice(0, 2)
      .map(({ value = 0, date }) => ({ value, date }));
  return newestFirst<PastConsultation>([...finished, ...child.visits]).map((visit) => ({
    ...visit,
    appointmentdate: visit.date,
    latestvitals: { heights: latest('Ht', visit.date), weights: latest('Wt', visit.date) },
  }));
}

export function visitRoutes(api: Hono, sandbox: Sandbox) {
  const { require } = sandbox.use(childBook);

  api.get('/lastvisit', (call) => respond(call, visitsOf(sandbox, require(call))[0]));
  api.get('/pastconsultations', (call) => {
    const { offset = 0, limit = 10 } = call.req.query();
    return respond(call, visitsOf(sandbox, require(call)).slice(Number(offset), Number(offset) + Number(limit)));
  });
  api.get('/consultationdetails', (call) =>
    respond(
      call,
      visitsOf(sandbox, require(call)).find(({ pqeid }) => pqeid === call.req.query('pqeid')),
    ),
  );
}
