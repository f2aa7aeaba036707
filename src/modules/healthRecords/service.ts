import { getCurrentTime } from '@/core/clock';
import { toPhil } from '@/core/dates/philippineTime';
import { createReadGuard } from '@/core/reading/createReadGuard';
import { type QueryValues, query } from '@/core/requests/path';
import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _delete, _get, _post } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { resultResponseSchema } from '@/core/schemas/results';
import { anything, fallback, id, listOf, type Schema } from '@/core/schemas/schema';
import { store } from '@/core/store/store';

import { isSelectedBaby } from './babies/selection';
import { BabyBook } from './babyBookSlice';
import { apiDayFormat, DEFAULT_RESPONSE_ID } from './constants';
import { ENDPOINTS } from './endpoints';
import { findEntryOfDay, holdsEntry, type MeasurementBody, withEntry, withoutEntry } from './growth/parentEntries';
import {
  formResponseSchema,
  type HealthResponse,
  healthResponse,
  maybeResponseResponseSchema,
  responseResponseSchema,
  submittedResponseSchema,
} from './healthUpdate/schemas';
import { type HealthAnswer, HealthUpdate } from './healthUpdateSlice';
import {
  consultationDetails,
  type DataRequest,
  dataReply,
  dataRequest,
  doctorDose,
  doctorMeasurement,
  foundReply,
  lastVisit,
  type ParentDose,
  type ParentMeasurement,
  parentDose,
  parentMeasurement,
  pastConsultation,
  referenceDose,
  savedDose,
  upcomingDose,
  writtenReply,
} from './schemas';
import { isSameDose, withDose } from './vaccines/doses';

export type DoseBody = { token: string; dateadministered: string } & Omit<ParentDose, 'date'>;
export type FeedbackBody = {
  token: string;
  mentionedToDoctor?: string | null;
  rating?: number | null;
  mostLiked?: string;
  improvementSuggestions?: string;
  allowContact?: boolean;
};

const run = createOperationRunner('BabyBookService');

const dataOf = <Value>({ data }: { data?: Value | null }) => data ?? undefined;

const get = <Value>(address: string, values: QueryValues, shape: Schema<Value>) =>
  _get(address + query(values))
    .then(parseAs(foundReply(shape)))
    .then(dataOf);

const getList = async <Value>(address: string, values: QueryValues, entry: Schema<Value>) =>
  (await get(address, values, listOf(entry))) ?? [];

const post = <Value>(address: string, body: object | undefined, shape: Schema<Value>) =>
  _post(address, undefined, body)
    .then(parseAs(writtenReply(shape)))
    .then(dataOf);

function keepResponse({ answers, ...extraInfo }: HealthResponse) {
  store.dispatch(HealthUpdate.setHealthFormExtraInfo({ responseID: extraInfo.responseid, extraInfo }));
}

type Entries = ParentMeasurement[];
type EntriesChange = {
  request: Promise<unknown>;
  change: (entries: Entries) => Entries;
  isDone: (entries: Entries) => boolean;
};

const parentEntries = createReadGuard();
/** For all that is read of a baby's vaccines together. */
export const doseLists = createReadGuard();

/** The stored entries follow at once: the next load may fail. */
async function changeEntries(token: string, { request, change, isDone }: EntriesChange) {
  const look = async () => isDone(await BabyBookService.getPatientGrowthData(token));
  await verifyOnFailure(request.finally(parentEntries.invalidate), look, 'any failure');
  const known = store.getState().BabyBook.patientGrowthData[token];
  if (known) store.dispatch(BabyBook.updatePatientGrowthData({ token, value: change(known) }));
}

/** A call that fails has written its crash report, and the store stays as it was. */
export const BabyBookService = {
  getLastVisitDetails: (token: string) =>
    run('getLastVisitDetails', async () => {
      const value = await get(ENDPOINTS.lastVisit, { token }, lastVisit);
      store.dispatch(BabyBook.updateLastVisit({ token, value }));
      return value;
    }),

  getGrowthMeasurementsData: (token: string) =>
    run('getGrowthMeasurementsData', async () => {
      const value = await getList(ENDPOINTS.growthData, { token }, doctorMeasurement);
      store.dispatch(BabyBook.updateGrowthData({ token, value }));
      return value;
    }),

  getPatientGrowthData: (token: string) =>
    run('getPatientGrowthData', async () => {
      const value = await parentEntries.read(() => getList(ENDPOINTS.patientGrowthData, { token }, parentMeasurement));
      store.dispatch(BabyBook.updatePatientGrowthData({ token, value }));
      return value;
    }),

  setPatientGrowthData: (body: MeasurementBody) =>
    run('setPatientGrowthData', () =>
      changeEntries(body.token, {
        request: post(ENDPOINTS.patientGrowthData, body, anything),
        change: (entries) => withEntry(entries, body),
        isDone: (entries) => holdsEntry(entries, body),
      }),
    ),

  deletePatientGrowthData: (body: Pick<MeasurementBody, 'token' | 'date'>) =>
    run('deletePatientGrowthData', () =>
      changeEntries(body.token, {
        request: _delete(ENDPOINTS.patientGrowthData, undefined, body).then(parseAs(writtenReply(anything))),
        change: (entries) => withoutEntry(entries, body.date),
        isDone: (entries) => !findEntryOfDay(entries, body.date),
      }),
    ),

  getImmunizations: (token: string, limit = 100) =>
    run('getImmunizations', () => getList(ENDPOINTS.immunizations, { token, limit }, doctorDose)),

  getPastConsultations: (
    { token, offset, limit }: { token: string; offset?: number; limit?: number },
    append = false,
  ) =>
    run('getPastConsultations', async () => {
      const value = await getList(ENDPOINTS.pastConsultations, { token, offset, limit }, pastConsultation);
      const keep = append ? BabyBook.updatePastConsultations : BabyBook.setPastConsultations;
      store.dispatch(keep({ token, value }));
      return value;
    }),

  getImmunizationsReference: () =>
    run('getImmunizationsReference', async () => {
      const reference = await getList(ENDPOINTS.immunizationsReference, {}, referenceDose);
      store.dispatch(BabyBook.setImmunizationsReferenceData(reference));
      return reference;
    }),

  getUpcomingImmunizations: ({ token }: { token: string }) =>
    run('getUpcomingImmunizations', async () => {
      const doses = await getList(ENDPOINTS.upcomingImmunizations, { token }, upcomingDose);
      if (isSelectedBaby(token)) store.dispatch(BabyBook.setUpcomingImmunizations(doses));
      return doses;
    }),

  getPatientImmunizations: (token: string) =>
    run('getPatientImmunizations', () => getList(ENDPOINTS.patientImmunizations, { token }, parentDose)),

  /** The saved dose takes its place among the selected baby's. */
  setPatientImmunization: (body: DoseBody) =>
    run('setPatientImmunization', async () => {
      const { token, ...sent } = body;
      const holds = (dose: ParentDose) =>
        isSameDose(dose, sent) &&
        dose.status === sent.status &&
        toPhil(dose.dateadministered, apiDayFormat) === sent.dateadministered;
      const look = async () => (await BabyBookService.getPatientImmunizations(token)).find(holds);
      const saving = post(ENDPOINTS.patientImmunization, body, savedDose).finally(doseLists.invalidate);
      const answered = await verifyOnFailure(saving, look);
      const saved: ParentDose = { date: getCurrentTime().toISOString(), ...sent, ...answered };
      if (isSelectedBaby(token)) {
        const known = store.getState().BabyBook.patientImmunizationData;
        store.dispatch(BabyBook.setPatientImmunizationData(withDose(known, saved)));
      }
      return saved;
    }),

  getConsultationDetails: ({ token, pqeid }: { token: string; pqeid: string }) =>
    run('getConsultationDetails', async () => {
      const visit = await get(ENDPOINTS.consultationDetails, { token, pqeid }, consultationDetails);
      if (visit) store.dispatch(BabyBook.updatePastConsultations({ token, value: [visit] }));
      return visit;
    }),

  sendDoctorDataRequest: (body: { token: string; type: DataRequest['type'] }) =>
    run('sendDoctorDataRequest', async () => {
      const answered = await post(ENDPOINTS.requestData, body, dataRequest);
      const value = answered ?? { type: body.type, daterequested: getCurrentTime().toISOString() };
      store.dispatch(BabyBook.setLastDataRequestDate({ token: body.token, value }));
      return value;
    }),

  getWhitelistedTokens: () =>
    run('getWhitelistedTokens', async () => {
      const { data } = await _get(ENDPOINTS.tokens).then(parseAs(dataReply(listOf(id))));
      store.dispatch(BabyBook.setWhitelistedTokens(data));
      return data;
    }),

  getHealthUpdateForm: (version?: number, agegroup?: string) =>
    run('getHealthUpdateForm', async () => {
      const address = ENDPOINTS.healthUpdateForm + query(version && agegroup ? { version, agegroup } : {});
      const { data: form } = await _get(address).then(parseAs(formResponseSchema));
      store.dispatch(HealthUpdate.setHealthForm({ form, responseID: DEFAULT_RESPONSE_ID }));
      return form;
    }),

  /** Gives nothing for a baby that has no questionnaire. */
  getLatestHealthUpdateForm: (token: string) =>
    run('getLatestHealthUpdateForm', async () => {
      const response = await get(ENDPOINTS.latestResponse, { token }, fallback(healthResponse, null));
      if (response) keepResponse(response);
      return response;
    }),

  /** Gives the whole reply: the caller judges its `result`. */
  getHealthUpdateFormByID: (responseID: string) =>
    run('getHealthUpdateFormByID', async () => {
      const reply = await _get(ENDPOINTS.response(responseID)).then(parseAs(responseResponseSchema));
      keepResponse(reply.data);
      return reply;
    }),

  getHealthUpdateFormByPqeid: (pqeid: string) =>
    run('getHealthUpdateFormByPqeid', () =>
      _get(ENDPOINTS.responseOfVisit + query({ pqeid }))
        .then(parseAs(maybeResponseResponseSchema))
        .then(dataOf),
    ),

  completeHealthUpdateForm: (responseID: string) =>
    run('completeHealthUpdateForm', () => post(ENDPOINTS.completeResponse(responseID), undefined, anything)),

  /** Gives the whole reply: the caller judges its `result`. */
  submitHealthUpdateForm: (responseID: string, body: { answers: Record<string, HealthAnswer> }) =>
    run('submitHealthUpdateForm', () =>
      _post(ENDPOINTS.submitResponse(responseID), undefined, body).then(parseAs(submittedResponseSchema)),
    ),

  submitBabyBookFeedback: (feedback: FeedbackBody) =>
    run('submitBabyBookFeedback', async () => {
      const reply = await _post(ENDPOINTS.feedback, undefined, feedback);
      if ((resultResponseSchema(reply.data)?.result ?? 1) !== 1) throw new Error('The feedback was refused.');
      return reply;
    }),
};
