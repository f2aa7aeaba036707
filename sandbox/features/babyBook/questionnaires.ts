import type { Context } from 'hono';

import type { FetchedQuestionnaire } from '@/modules/healthRecords/healthUpdate/schemas';

import { dayMs, toISO } from '../../clock.ts';
import { addToDay, formatPhilippineDay } from '../../philippineDays.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { appointmentFeature } from '../appointments/appointments.ts';
import { chatSenders, chatStoreFeature } from '../messages/chatStore.ts';
import type { PatientRecord } from '../records/RecordStore.ts';
import { childStoreFeature, respondRejected, respondWithData } from './childStore.ts';
import { ageGroups, createHealthForm, isValidAnswer } from './healthForms.ts';

/** The time in which the parents can answer a questionnaire. */
const lifetimeMs = 14 * dayMs;

function getAgeInFullMonths(birthdate: string, currentDay: string): number {
  let months = 0;
  while (addToDay(birthdate, months + 1) <= currentDay) months += 1;
  return months;
}

function getAgeGroup(ageInMonths: number) {
  if (ageInMonths < 12) return 'infant';
  return ageInMonths < 36 ? 'toddler' : 'early-childhood';
}

/** Adds the endpoints for health questionnaires, which a doctor sends to a child's parents before an appointment. */
export function questionnaireFeature(sandbox: Sandbox) {
  const { getChildFromPath, requireChild } = sandbox.getFeature(childStoreFeature);
  const { sessions } = sandbox.getFeature(accountFeature);
  const { clock } = sandbox;
  const random = new SeededRandom('questionnaires');
  /** The questionnaires of all children, newest first. */
  const sentQuestionnaires: FetchedQuestionnaire[] = [];
  const getCurrentDate = () => toISO(clock.now());

  function sendQuestionnaire(
    { token, patient }: PatientRecord,
    details: Partial<FetchedQuestionnaire> = {},
    sentAt = clock.now(),
  ) {
    const months = getAgeInFullMonths(patient.birthdate, formatPhilippineDay(sentAt));
    const datecreated = toISO(sentAt);
    const questionnaire: FetchedQuestionnaire = {
      responseid: random.createId(),
      token,
      status: 'created',
      version: 2,
      agegroup: getAgeGroup(months),
      months,
      datecreated,
      dateupdated: datecreated,
      expirydate: toISO(sentAt + lifetimeMs),
      answers: {},
      ...details,
    };
    sentQuestionnaires.unshift(questionnaire);
    const msg = { token, responseid: questionnaire.responseid };
    const messageFields = { msgtype: 'baby-book-health-update', msg, from: chatSenders.clinic, token };
    sandbox.getFeature(chatStoreFeature).add('record', token, messageFields, sentAt);
    return questionnaire;
  }

  /**
   * Finds a questionnaire by its own id (`responseid`) or by the id of its appointment in the clinic's queue (`pqeid`).
   * Throws if the questionnaire belongs to another account.
   */
  const findQuestionnaire = (context: Context, idField: 'responseid' | 'pqeid', id?: string) => {
    sessions.requireAccount(context);
    if (!id) return undefined;
    const questionnaire = sentQuestionnaires.find((sentQuestionnaire) => sentQuestionnaire[idField] === id);
    if (questionnaire) requireChild(context, questionnaire.token);
    return questionnaire;
  };
  /** Returns the questionnaire whose id is in the path. Returns undefined if the parents can no longer answer it. */
  const findOpenQuestionnaire = (context: Context) => {
    const questionnaire = findQuestionnaire(context, 'responseid', context.req.param('id'));
    if (!questionnaire) return undefined;
    const isCompleted = questionnaire.status === 'completed';
    const isExpired = (questionnaire.expirydate ?? '') <= getCurrentDate();
    return isCompleted || isExpired ? undefined : questionnaire;
  };

  const api = sandbox.host('api').basePath('/api/babybook/healthupdate');
  api.get('/form', (context) => {
    sessions.requireAccount(context);
    const { version = '1', agegroup = 'infant' } = context.req.query();
    const isKnownForm = ['1', '2'].includes(version) && ageGroups.includes(agegroup);
    if (!isKnownForm) return respondRejected(context);
    return respondWithData(context, createHealthForm(Number(version), agegroup));
  });
  api.get('/response/latest', (context) => {
    const { patientRecord } = requireChild(context);
    const latestQuestionnaire = sentQuestionnaires.find(({ token }) => token === patientRecord.token);
    return respondWithData(context, latestQuestionnaire);
  });
  api.get('/response/pqe', (context) => {
    const questionnaire = findQuestionnaire(context, 'pqeid', context.req.query('pqeid'));
    return respondWithData(context, questionnaire);
  });
  api.get('/response/:id', (context) => {
    const questionnaire = findQuestionnaire(context, 'responseid', context.req.param('id'));
    return questionnaire ? respondWithData(context, questionnaire) : respondRejected(context);
  });
  api.post('/response/:id/submit', async (context) => {
    const questionnaire = findOpenQuestionnaire(context);
    const { answers } = await parseBody(context);
    if (!questionnaire || !answers || typeof answers !== 'object') return respondRejected(context);

    const { questions } = createHealthForm(questionnaire.version, questionnaire.agegroup);
    const answerEntries = Object.entries(answers);
    const areAnswersValid = answerEntries.every(([questionID, sentAnswer]) =>
      isValidAnswer(questions?.[questionID], sentAnswer?.answer),
    );
    if (!areAnswersValid) return respondRejected(context);

    const newAnswers = answerEntries.map(([questionID, { answer, extradata }]) => [
      questionID,
      { answer_value: answer, extra_data: extradata },
    ]);
    questionnaire.status = 'draft';
    questionnaire.dateupdated = getCurrentDate();
    questionnaire.answers = { ...questionnaire.answers, ...Object.fromEntries(newAnswers) };
    return respondWithData(context, { status: questionnaire.status });
  });
  api.post('/response/:id/complete', (context) => {
    const questionnaire = findOpenQuestionnaire(context);
    if (!questionnaire) return respondRejected(context);
    questionnaire.status = 'completed';
    questionnaire.dateupdated = getCurrentDate();
    return respondWithData(context, { status: questionnaire.status });
  });

  sandbox.control.post(
    '/babybook/:token/questionnaire',
    'The doctor sends a questionnaire for the child’s next appointment. The body can set any of its fields, such as `version` or `status`.',
    async (context) => {
      const { patientRecord } = getChildFromPath(context);
      const bookings = sandbox.getFeature(appointmentFeature).appointmentStore.findByRecord(patientRecord);
      const nextAppointment = bookings.find(({ status }) => status === 'Queued');
      const pqeid = nextAppointment && `queue-${nextAppointment.id}`;
      const { version = 2, ...details } = await parseBody(context);
      return context.json(sendQuestionnaire(patientRecord, { pqeid, version: Number(version), ...details }));
    },
  );
  sandbox.control.get('/babybook/:token/questionnaires', 'Lists a child’s questionnaires, newest first.', (context) =>
    context.json(sentQuestionnaires.filter(({ token }) => token === context.req.param('token'))),
  );

  return { sendQuestionnaire };
}
