import { getCurrentTime } from '@/core/clock';
import { toPhil } from '@/core/dates/philippineTime';
import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { type QueryValues, query } from '@/core/requests/path';
import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _delete, _get, _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { resultResponseSchema } from '@/core/schemas/results';
import { anything, fallback, id, listOf, type Schema } from '@/core/schemas/schema';
import { store } from '@/core/store/store';

import { isSelectedBaby } from './babies/selection';
import { BabyBook } from './babyBookSlice';
import { apiDayFormat, DEFAULT_RESPONSE_ID } from './constants';
import { ENDPOINTS } from './endpoints';
import {
  addSavedEntry,
  findEntryOfDay,
  isEntrySaved,
  type MeasurementBody,
  removeEntryOfDay,
} from './growth/parentEntries';
import {
  answersResponseSchema,
  appointmentAnswersResponseSchema,
  type FetchedQuestionnaire,
  formResponseSchema,
  healthResponseSchema,
  submitResponseSchema,
} from './healthUpdate/schemas';
import { type HealthAnswer, HealthUpdate } from './healthUpdateSlice';
import {
  consultationDetailsSchema,
  createDataResponseSchema,
  createNullableDataResponseSchema,
  createWriteResponseSchema,
  type DataRequest,
  dataRequestSchema,
  doctorDoseSchema,
  doctorMeasurementSchema,
  lastVisitSchema,
  type ParentEnteredDose,
  type ParentEnteredMeasurement,
  parentDoseSchema,
  parentMeasurementSchema,
  pastConsultationSchema,
  referenceDoseSchema,
  savedDoseSchema,
  upcomingDoseSchema,
} from './schemas';
import { addOrReplaceDose, isSameDose } from './vaccines/doses';

export type DoseBody = { token: string; dateadministered: string } & Omit<ParentEnteredDose, 'date'>;
export type FeedbackBody = {
  token: string;
  mentionedToDoctor?: string | null;
  rating?: number | null;
  mostLiked?: string;
  improvementSuggestions?: string;
  allowContact?: boolean;
};

const runOperation = createOperationRunner('BabyBookService');

/** Requests without a credential use the account's access token. */
const defaultCredential = undefined;

const extractData = <Value>({ data }: { data?: Value | null }) => data ?? undefined;

function fetchData<Value>(url: string, queryValues: QueryValues, dataSchema: Schema<Value>) {
  const queryString = query(queryValues);
  const parseResponse = parseAs(createNullableDataResponseSchema(dataSchema));
  return _get(url + queryString)
    .then(parseResponse)
    .then(extractData);
}

const fetchList = async <Item>(url: string, queryValues: QueryValues, itemSchema: Schema<Item>) =>
  (await fetchData(url, queryValues, listOf(itemSchema))) ?? [];

function postData<Value>(url: string, body: object | undefined, dataSchema: Schema<Value>) {
  const parseResponse = parseAs(createWriteResponseSchema(dataSchema));
  return _post(url, defaultCredential, body).then(parseResponse).then(extractData);
}

function storeInfoWithoutAnswers({ answers, ...extraInfo }: FetchedQuestionnaire) {
  store.dispatch(HealthUpdate.setHealthFormExtraInfo({ responseID: extraInfo.responseid, extraInfo }));
}

const parentMeasurementsFetcher = createFreshFetcher();
export const dosesFetcher = createFreshFetcher();

type MeasurementChange = {
  sendChange: () => Promise<unknown>;
  containsChange: (fetchedMeasurements: ParentEnteredMeasurement[]) => boolean;
  applyChange: (storedMeasurements: ParentEnteredMeasurement[]) => ParentEnteredMeasurement[];
};

/** Saves a parent's change in the back end, and then in the store. */
async function saveMeasurementChange(recordToken: string, measurementChange: MeasurementChange) {
  const { sendChange, containsChange, applyChange } = measurementChange;
  // If a screen fetches the measurements during this request, the response can be outdated. So repeat such fetches.
  const request = sendChange().finally(parentMeasurementsFetcher.repeatPendingFetches);
  const checkIfSaved = async () => containsChange(await BabyBookService.getPatientGrowthData(recordToken));
  // Wait for the request. It can fail although the back end has saved the change, so only throw if `checkIfSaved`
  // doesn't find the change.
  await checkOutcomeOnFailure(request, checkIfSaved, { checkAfter: 'any failure' });

  // The screens then fetch the measurements again, but that can fail. So also apply the change to the stored ones.
  const storedMeasurements = store.getState().BabyBook.patientGrowthData[recordToken];
  if (!storedMeasurements) return;
  const updatedMeasurements = applyChange(storedMeasurements);
  store.dispatch(BabyBook.updatePatientGrowthData({ token: recordToken, value: updatedMeasurements }));
}

export const BabyBookService = {
  getLastVisitDetails: (token: string) =>
    runOperation('getLastVisitDetails', async () => {
      const lastVisit = await fetchData(ENDPOINTS.lastVisit, { token }, lastVisitSchema);
      store.dispatch(BabyBook.updateLastVisit({ token, value: lastVisit }));
      return lastVisit;
    }),

  getGrowthMeasurementsData: (token: string) =>
    runOperation('getGrowthMeasurementsData', async () => {
      const doctorMeasurements = await fetchList(ENDPOINTS.growthData, { token }, doctorMeasurementSchema);
      store.dispatch(BabyBook.updateGrowthData({ token, value: doctorMeasurements }));
      return doctorMeasurements;
    }),

  getPatientGrowthData: (token: string) =>
    runOperation('getPatientGrowthData', async () => {
      const parentMeasurements = await parentMeasurementsFetcher.fetchFresh(() =>
        fetchList(ENDPOINTS.patientGrowthData, { token }, parentMeasurementSchema),
      );
      store.dispatch(BabyBook.updatePatientGrowthData({ token, value: parentMeasurements }));
      return parentMeasurements;
    }),

  setPatientGrowthData: (body: MeasurementBody) =>
    runOperation('setPatientGrowthData', () =>
      saveMeasurementChange(body.token, {
        sendChange: () => postData(ENDPOINTS.patientGrowthData, body, anything),
        containsChange: (fetchedMeasurements) => isEntrySaved(fetchedMeasurements, body),
        applyChange: (storedMeasurements) => addSavedEntry(storedMeasurements, body),
      }),
    ),

  deletePatientGrowthData: (body: Pick<MeasurementBody, 'token' | 'date'>) =>
    runOperation('deletePatientGrowthData', () =>
      saveMeasurementChange(body.token, {
        sendChange: () =>
          _delete(ENDPOINTS.patientGrowthData, defaultCredential, body).then(
            parseAs(createWriteResponseSchema(anything)),
          ),
        containsChange: (fetchedMeasurements) => !findEntryOfDay(fetchedMeasurements, body.date),
        applyChange: (storedMeasurements) => removeEntryOfDay(storedMeasurements, body.date),
      }),
    ),

  getImmunizations: (token: string, limit = 100) =>
    runOperation('getImmunizations', () => fetchList(ENDPOINTS.immunizations, { token, limit }, doctorDoseSchema)),

  getPastConsultations: (
    { token, offset, limit }: { token: string; offset?: number; limit?: number },
    append = false,
  ) =>
    runOperation('getPastConsultations', async () => {
      const queryValues = { token, offset, limit };
      const consultations = await fetchList(ENDPOINTS.pastConsultations, queryValues, pastConsultationSchema);
      const createAction = append ? BabyBook.updatePastConsultations : BabyBook.setPastConsultations;
      store.dispatch(createAction({ token, value: consultations }));
      return consultations;
    }),

  getImmunizationsReference: () =>
    runOperation('getImmunizationsReference', async () => {
      const vaccinationSchedule = await fetchList(ENDPOINTS.immunizationsReference, {}, referenceDoseSchema);
      store.dispatch(BabyBook.setImmunizationsReferenceData(vaccinationSchedule));
      return vaccinationSchedule;
    }),

  getUpcomingImmunizations: ({ token }: { token: string }) =>
    runOperation('getUpcomingImmunizations', async () => {
      const upcomingDoses = await fetchList(ENDPOINTS.upcomingImmunizations, { token }, upcomingDoseSchema);
      if (isSelectedBaby(token)) store.dispatch(BabyBook.setUpcomingImmunizations(upcomingDoses));
      return upcomingDoses;
    }),

  getPatientImmunizations: (token: string) =>
    runOperation('getPatientImmunizations', () =>
      fetchList(ENDPOINTS.patientImmunizations, { token }, parentDoseSchema),
    ),

  setPatientImmunization: (body: DoseBody) =>
    runOperation('setPatientImmunization', async () => {
      const { token, ...sentDose } = body;
      const isSentDose = (dose: ParentEnteredDose) =>
        isSameDose(dose, sentDose) &&
        dose.status === sentDose.status &&
        toPhil(dose.dateadministered, apiDayFormat) === sentDose.dateadministered;
      const findSavedDose = async () => {
        const fetchedDoses = await BabyBookService.getPatientImmunizations(token);
        return fetchedDoses.find(isSentDose);
      };
      const request = postData(ENDPOINTS.patientImmunization, body, savedDoseSchema).finally(
        dosesFetcher.repeatPendingFetches,
      );
      const returnedFields = await checkOutcomeOnFailure(request, findSavedDose);
      const savedDose: ParentEnteredDose = { date: getCurrentTime().toISOString(), ...sentDose, ...returnedFields };
      if (isSelectedBaby(token)) {
        const storedDoses = store.getState().BabyBook.patientImmunizationData;
        store.dispatch(BabyBook.setPatientImmunizationData(addOrReplaceDose(storedDoses, savedDose)));
      }
      return savedDose;
    }),

  getConsultationDetails: ({ token, pqeid }: { token: string; pqeid: string }) =>
    runOperation('getConsultationDetails', async () => {
      const consultation = await fetchData(ENDPOINTS.consultationDetails, { token, pqeid }, consultationDetailsSchema);
      if (consultation) store.dispatch(BabyBook.updatePastConsultations({ token, value: [consultation] }));
      return consultation;
    }),

  sendDoctorDataRequest: (body: { token: string; type: DataRequest['type'] }) =>
    runOperation('sendDoctorDataRequest', async () => {
      const returnedRequest = await postData(ENDPOINTS.requestData, body, dataRequestSchema);
      const dataRequest = returnedRequest ?? { type: body.type, daterequested: getCurrentTime().toISOString() };
      store.dispatch(BabyBook.setLastDataRequestDate({ token: body.token, value: dataRequest }));
      return dataRequest;
    }),

  /** Fetches the tokens of the patient records that have a baby book. */
  getWhitelistedTokens: () =>
    runOperation('getWhitelistedTokens', async () => {
      const { data: tokens } = await _get(ENDPOINTS.tokens).then(parseAs(createDataResponseSchema(listOf(id))));
      store.dispatch(BabyBook.setWhitelistedTokens(tokens));
      return tokens;
    }),

  /** Fetches the default questionnaire unless `version` and `agegroup` are set. */
  getHealthUpdateForm: (version?: number, agegroup?: string) =>
    runOperation('getHealthUpdateForm', async () => {
      const queryValues = version && agegroup ? { version, agegroup } : {};
      const { data: form } = await _get(ENDPOINTS.healthUpdateForm + query(queryValues)).then(
        parseAs(formResponseSchema),
      );
      store.dispatch(HealthUpdate.setHealthForm({ form, responseID: DEFAULT_RESPONSE_ID }));
      return form;
    }),

  getLatestHealthUpdateForm: (token: string) =>
    runOperation('getLatestHealthUpdateForm', async () => {
      // Treat an invalid questionnaire as missing. For `null`, `fetchData` returns `undefined`.
      const questionnaireSchema = fallback(healthResponseSchema, null);
      const questionnaire = await fetchData(ENDPOINTS.latestResponse, { token }, questionnaireSchema);
      if (questionnaire) storeInfoWithoutAnswers(questionnaire);
      return questionnaire;
    }),

  /** Returns the whole body of the response, because the calling code has to check its `result`. */
  getHealthUpdateFormByID: (responseID: string) =>
    runOperation('getHealthUpdateFormByID', async () => {
      const responseBody = await _get(ENDPOINTS.response(responseID)).then(parseAs(answersResponseSchema));
      storeInfoWithoutAnswers(responseBody.data);
      return responseBody;
    }),

  getHealthUpdateFormByPqeid: (pqeid: string) =>
    runOperation('getHealthUpdateFormByPqeid', () =>
      _get(ENDPOINTS.responseByAppointment + query({ pqeid }))
        .then(parseAs(appointmentAnswersResponseSchema))
        .then(extractData),
    ),

  completeHealthUpdateForm: (responseID: string) =>
    runOperation('completeHealthUpdateForm', () =>
      postData(ENDPOINTS.completeResponse(responseID), undefined, anything),
    ),

  /** Returns the whole body of the response, because the calling code has to check its `result`. */
  submitHealthUpdateForm: (responseID: string, body: { answers: Record<string, HealthAnswer> }) =>
    runOperation('submitHealthUpdateForm', () =>
      _post(ENDPOINTS.submitResponse(responseID), defaultCredential, body).then(parseAs(submitResponseSchema)),
    ),

  submitBabyBookFeedback: (feedback: FeedbackBody) =>
    runOperation('submitBabyBookFeedback', async () => {
      const response = await _post(ENDPOINTS.feedback, defaultCredential, feedback);
      // `result` is optional in a successful response, so a missing `result` counts as success (1).
      const { result = 1 } = resultResponseSchema(response.data) ?? {};
      if (result !== 1) throw new Error('The feedback was refused.');
      return response;
    }),
};
