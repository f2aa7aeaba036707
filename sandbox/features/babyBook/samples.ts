import type { ConsultationFile, PastConsultation } from '@/modules/healthRecords/schemas';

import growthTables from '../../../src/modules/healthRecords/growth/tables.json' with { type: 'json' };
import { dayMs } from '../../clock.ts';
import { addToDay, dayToISO, formatPhilippineDay } from '../../philippineDays.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointmentFeature } from '../appointments/appointments.ts';
import { findClinic } from '../appointments/samples.ts';
import { receivedFileFeature } from '../receivedFiles/receivedFiles.ts';
import type { FileKind } from '../receivedFiles/samples.ts';
import type { Family } from '../samplePatients/family.ts';
import { type Child, childStoreFeature } from './childStore.ts';
import { sampleAnswers } from './healthForms.ts';
import { questionnaireFeature } from './questionnaires.ts';
import { getDueDay, vaccineSchedule } from './schedule.ts';
import { getDoseNumber } from './visits.ts';

const vaccinesInCombination = ['DTaP', 'Hib', 'IPV'];
/** Each sample visit takes place this number of days after the child has completed a month of life. */
const daysAfterFullMonth = 2;

/** Creates a height in metres and a weight in kilograms, slightly above the median for the child's age. */
function createSampleMeasurement({ patientRecord }: Child, ageInMonths: number) {
  const isGirl = patientRecord.patient.gender === 1;
  const sex = isGirl ? 'girls' : 'boys';
  // `SD0` contains the median for each month of life.
  const medianCentimetres = growthTables.GrowthStandardHeights[sex].SD0[ageInMonths] ?? 0;
  const medianKilograms = growthTables.GrowthStandardWeights[sex].SD0[ageInMonths] ?? 0;
  // Vary the values a little, because real growth curves aren't smooth.
  const variation = Math.sin(ageInMonths / 2) / 200;
  const centimetres = medianCentimetres * (1.01 + variation);
  const kilograms = medianKilograms * (1.03 + 3 * variation);
  const millimetres = Math.round(centimetres * 10);
  return { height: millimetres / 1000, weight: Math.round(kilograms * 10) / 10 };
}

/**
 * Adds a visit to the doctor for each of these ages. At each visit, the doctor measures the child and gives all vaccine
 * doses that are due.
 */
function addVisits(child: Child, agesInMonths: number[]) {
  const { token, doctor, patient } = child.patientRecord;
  const missingDoses = new Set(vaccineSchedule);
  for (const months of agesInMonths) {
    const day = addToDay(patient.birthdate, months, daysAfterFullMonth);
    const date = dayToISO(day);
    const { height, weight } = createSampleMeasurement(child, months);
    child.measurements.push({ type: 'Ht', value: height, date }, { type: 'Wt', value: weight, date });

    const dueDoses = [...missingDoses].filter((dose) => getDueDay(patient.birthdate, dose) <= day);
    for (const dose of dueDoses) missingDoses.delete(dose);
    const dueVaccines = dueDoses.map(({ data }) => data);
    const singleVaccines = dueVaccines.filter(({ abbreviation = '' }) => !vaccinesInCombination.includes(abbreviation));
    const combinedVaccines = dueVaccines.filter((vaccine) => !singleVaccines.includes(vaccine));
    const combination = {
      // This id must differ from all vaccine ids.
      id: 101,
      name: 'Five-in-one (DTaP, Hib, IPV)',
      abbreviation: '5-in-1',
      components: combinedVaccines.map(({ id }) => id),
    };
    const givenVaccines = combinedVaccines.length ? [...singleVaccines, combination] : singleVaccines;
    const givenDoses = givenVaccines.map((vaccine) => ({ ...vaccine, brand: 'Halcyvax', date }));
    child.doses.push(...givenDoses);

    const dateexpire = dayToISO(addToDay(day, 14));
    child.visits.unshift({
      pqeid: `visit-${token}-${months}`,
      date,
      starttime: dayToISO(day, '09:30'),
      endtime: dayToISO(day, '10:00'),
      clinicname: findClinic(doctor, { isVirtual: false }).name,
      status: 'Complete',
      immunizations: givenDoses.map((dose) => ({
        name: dose.name,
        doseno: getDoseNumber(child, dose),
        brand: dose.brand,
        dateexpire,
        lotno: `HV${dose.id}-${4100 + months}`,
      })),
      files: [],
    });
  }
}

/**
 * Adds sample data for two children: a girl with a complete baby book, and a boy who has missed vaccines and has an
 * appointment in two days.
 */
export function addSamples(sandbox: Sandbox, { account, babies, daughters: olderDaughter }: Family) {
  const { getOrCreateChild } = sandbox.getFeature(childStoreFeature);
  const [girl, boy] = babies.map(getOrCreateChild);
  if (!girl || !boy) return;
  const now = sandbox.clock.now();
  // The older daughter gets a baby book too. The app must hide it, because she is too old.
  for (const child of [girl, boy, getOrCreateChild(olderDaughter)]) child.admitted = true;

  const addFile = (
    { patientRecord }: Child,
    visit: PastConsultation,
    fileKind: FileKind,
    extradata: NonNullable<ConsultationFile['extradata']>,
  ) => {
    const daysAgo = (now - Date.parse(visit.endtime ?? '')) / dayMs;
    const { uploadid, pagetype, received } = sandbox
      .getFeature(receivedFileFeature)
      .shareFile(patientRecord, fileKind, daysAgo);
    visit.files = [...visit.files, { uploadid, pagetype, received, extradata }];
  };
  const addParentMeasurement = (child: Child, age: { months: number; days: number }) => {
    const date = dayToISO(addToDay(child.patientRecord.patient.birthdate, age.months, age.days));
    child.parentMeasurements.push({ date, ...createSampleMeasurement(child, age.months) });
  };
  const addMilestones = (child: Child, ageGroup: string, milestoneNames: string[]) => {
    for (const name of milestoneNames) child.milestones[ageGroup + name] = { value: 1 };
  };
  const addAppointment = ({ patientRecord }: Child, daysFromNow: number, complaint: string) => {
    const { doctor, patient } = patientRecord;
    const { id } = sandbox.getFeature(appointmentFeature).appointmentStore.add({
      accountid: account.id,
      record: patientRecord,
      doctor,
      patient,
      clinic: findClinic(doctor, { isVirtual: false }),
      day: formatPhilippineDay(now, daysFromNow),
      time: '10:00',
      status: 'Queued',
      complaint,
    });
    sandbox.getFeature(questionnaireFeature).sendQuestionnaire(patientRecord, { pqeid: `queue-${id}` });
  };

  const allMonthsUntilTwoYears = [...Array(25).keys()];
  addVisits(girl, allMonthsUntilTwoYears);
  const [checkUp, sickVisit] = girl.visits;
  if (checkUp && sickVisit) {
    addFile(girl, checkUp, 'prescription', {
      diagnosis: 'Well child; mild iron deficiency',
      breakdown: [{ name: 'Ferrous sulfate drops' }, { name: '', name_generic: 'Ascorbic acid syrup' }],
    });
    addFile(girl, checkUp, 'labRequest', { itemcount: 2 });
    addFile(girl, sickVisit, 'certificate', {
      diagnosis: 'Common cold',
      date: sickVisit.date,
      remarks: 'Common cold',
      days: 3,
      remarktext: 'Rest and plenty of fluids.',
    });
    const dayBeforeCheckUp = Date.parse(checkUp.date ?? '') - dayMs;
    const completedQuestionnaire = { pqeid: checkUp.pqeid, status: 'completed', answers: sampleAnswers };
    sandbox
      .getFeature(questionnaireFeature)
      .sendQuestionnaire(girl.patientRecord, completedQuestionnaire, dayBeforeCheckUp);
  }
  addParentMeasurement(girl, { months: 25, days: 4 });
  addParentMeasurement(girl, { months: 26, days: 1 });
  addMilestones(girl, '_24mo', ['se1', 'se2', 'lc1', 'lc2', 'lc3', 'co1', 'mp1', 'mp2', 'mp4']);
  girl.upcomingDoses.push({ abbreviation: 'Flu', scheduledate: dayToISO(addToDay(formatPhilippineDay(now), 4)) });
  addAppointment(girl, 9, 'Check-up');

  addVisits(boy, [0, 2]);
  addParentMeasurement(boy, { months: 4, days: 3 });
  const dateOfDose = dayToISO(addToDay(boy.patientRecord.patient.birthdate, 0, 100));
  // This is the second dose against rotavirus.
  boy.parentDoses.push({
    immunizationid: 7,
    doseno: 2,
    type: 'primary',
    status: 1,
    dateadministered: dateOfDose,
    date: dateOfDose,
  });
  addMilestones(boy, '_4mo', ['se1', 'se2', 'lc1', 'mp1', 'mp4']);
  addAppointment(boy, 2, 'Vaccination');
}
