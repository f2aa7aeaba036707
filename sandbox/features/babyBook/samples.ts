import type { PastConsultation, VisitFile } from '@/modules/healthRecords/schemas';

import tables from '../../../src/modules/healthRecords/growth/tables.json' with { type: 'json' };
import { addToDay, formatPhilippineDay, toInstant } from '../../philippineDays.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointments } from '../appointments/appointments.ts';
import { clinicOf } from '../appointments/samples.ts';
import { receivedFiles } from '../receivedFiles/receivedFiles.ts';
import type { Kind } from '../receivedFiles/samples.ts';
import type { Family } from '../samplePatients/family.ts';
import { type Child, childBook } from './ChildBook.ts';
import { sampleAnswers } from './healthForms.ts';
import { questionnaires } from './questionnaires.ts';
import { dueDay, schedule } from './schedule.ts';
import { doseNumber } from './visits.ts';

const dayLength = 86_400_000;
const combined = ['DTaP', 'Hib', 'IPV'];

/** A little above the median, and not quite smooth. */
function sizeAt({ record }: Child, months: number) {
  const sex = record.patient.gender ? 'girls' : 'boys';
  const drift = Math.sin(months / 2) / 200;
  const height = (tables.GrowthStandardHeights[sex].SD0[months] ?? 0) * (1.01 + drift);
  const weight = (tables.GrowthStandardWeights[sex].SD0[months] ?? 0) * (1.03 + 3 * drift);
  return { height: Math.round(height * 10) / 1000, weight: Math.round(weight * 10) / 10 };
}

/** A visit at each of these ages in months, with measurements and the doses that had come due. */
function addVisits(child: Child, ages: number[]) {
  const { token, doctor, patient } = child.record;
  const waiting = new Set(schedule);
  for (const months of ages) {
    const day = addToDay(patient.birthdate, months, 2);
    const date = toInstant(day);
    const { height, weight } = sizeAt(child, months);
    child.measurements.push({ type: 'Ht', value: height, date }, { type: 'Wt', value: weight, date });

    const given = [...waiting].filter((dose) => dueDay(patient.birthdate, dose) <= day);
    const shots = given.filter(({ data }) => !combined.includes(data.abbreviation ?? ''));
    const parts = given.filter((dose) => !shots.includes(dose));
    const components = parts.map(({ data }) => data.id);
    const combination = { id: 101, name: 'Five-in-one (DTaP, Hib, IPV)', abbreviation: '5-in-1', components };
    const vaccines = [...shots.map(({ data }) => data), ...(parts.length ? [combination] : [])];
    const doses = vaccines.map((vaccine) => ({ ...vaccine, brand: 'Halcyvax', date }));
    for (const dose of given) waiting.delete(dose);
    child.doses.push(...doses);

    const dateexpire = toInstant(addToDay(day, 14));
    child.visits.unshift({
      pqeid: `visit-${token}-${months}`,
      date,
      starttime: toInstant(day, '09:30'),
      endtime: toInstant(day, '10:00'),
      clinicname: clinicOf(doctor, false).name,
      status: 'Complete',
      immunizations: doses.map((dose) => ({
        name: dose.name,
        doseno: doseNumber(child, dose),
        brand: dose.brand,
        dateexpire,
        lotno: `HV${dose.id}-${4100 + months}`,
      })),
      files: [],
    });
  }
}

/** A girl whose record is complete, and a boy who is behind with his vaccines and is to be seen in two days. */
export function addSamples(sandbox: Sandbox, { account, babies, daughters }: Family) {
  const { of } = sandbox.use(childBook);
  const [girl, boy] = babies.map(of);
  if (!girl || !boy) return;
  const now = sandbox.clock.now();
  // The elder daughter is admitted too, and too old for the app to show her.
  for (const child of [girl, boy, of(daughters)]) child.admitted = true;

  const attach = (
    { record }: Child,
    visit: PastConsultation,
    kind: Kind,
    extradata: NonNullable<VisitFile['extradata']>,
  ) => {
    const daysAgo = (now - Date.parse(visit.endtime ?? '')) / dayLength;
    const { uploadid, pagetype, received } = sandbox.use(receivedFiles).share(record, kind, daysAgo);
    visit.files = [...visit.files, { uploadid, pagetype, received, extradata }];
  };
  const weighAtHome = (child: Child, months: number, days: number) => {
    const date = toInstant(addToDay(child.record.patient.birthdate, months, days));
    child.parentMeasurements.push({ date, ...sizeAt(child, months) });
  };
  const achieve = (child: Child, group: string, places: string[]) => {
    for (const place of places) child.milestones[group + place] = { value: 1 };
  };
  const expectIn = ({ record }: Child, days: number, complaint: string) => {
    const { doctor, patient } = record;
    const when = { day: formatPhilippineDay(now, days), time: '10:00' };
    const where = { accountid: account.id, record, doctor, patient, clinic: clinicOf(doctor, false) };
    const { id } = sandbox.use(appointments).book.add({ ...where, ...when, status: 'Queued', complaint });
    sandbox.use(questionnaires).send(record, { pqeid: `queue-${id}` });
  };

  addVisits(girl, [...Array(25).keys()]);
  const [checkUp, sickVisit] = girl.visits;
  if (checkUp && sickVisit) {
    attach(girl, checkUp, 'prescription', {
      diagnosis: 'Well child; mild iron deficiency',
      breakdown: [{ name: 'Ferrous sulfate drops' }, { name: '', name_generic: 'Ascorbic acid syrup' }],
    });
    attach(girl, checkUp, 'labRequest', { itemcount: 2 });
    attach(girl, sickVisit, 'certificate', {
      diagnosis: 'Common cold',
      date: sickVisit.date,
      remarks: 'Common cold',
      days: 3,
      remarktext: 'Rest and plenty of fluids.',
    });
    const sent = Date.parse(checkUp.date ?? '') - dayLength;
    sandbox
      .use(questionnaires)
      .send(girl.record, { pqeid: checkUp.pqeid, status: 'completed', answers: sampleAnswers }, sent);
  }
  weighAtHome(girl, 25, 4);
  weighAtHome(girl, 26, 1);
  achieve(girl, '_24mo', ['se1', 'se2', 'lc1', 'lc2', 'lc3', 'co1', 'mp1', 'mp2', 'mp4']);
  girl.upcomingDoses.push({ abbreviation: 'Flu', scheduledate: toInstant(addToDay(formatPhilippineDay(now), 4)) });
  expectIn(girl, 9, 'Check-up');

  addVisits(boy, [0, 2]);
  weighAtHome(boy, 4, 3);
  const atHealthCentre = toInstant(addToDay(boy.record.patient.birthdate, 0, 100));
  const dates = { dateadministered: atHealthCentre, date: atHealthCentre };
  boy.parentDoses.push({ immunizationid: 7, doseno: 2, type: 'primary', status: 1, ...dates });
  achieve(boy, '_4mo', ['se1', 'se2', 'lc1', 'mp1', 'mp4']);
  expectIn(boy, 2, 'Vaccination');
}
