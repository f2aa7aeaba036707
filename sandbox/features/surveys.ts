import type { Context } from 'hono';

import type { Survey, survey as surveySchema } from '@/modules/feedback/schemas';

import { dayMs, toISO } from '../clock.ts';
import { httpError } from '../errorResponses.ts';
import { SeededRandom } from '../random.ts';
import { parseBody } from '../requestBody.ts';
import { checkResponseType } from '../responseTypes.ts';
import type { Sandbox } from '../sandbox.ts';
import { accountFeature } from './accounts/accounts.ts';
import { pushFeature } from './push/push.ts';
import { socketFeature } from './realtime/realtime.ts';

/**
 * What a survey is about: a video consultation ("vc"), a consultation at the clinic ("pc"), an order of medicines, an
 * order at the laboratory ("variro"), or tests at home.
 */
type FeedbackType = 'vc' | 'pc' | 'medicine' | 'variro' | 'homeservice';

type SurveySubject = Pick<Survey, 'orderid' | 'partnercode' | 'orderdate' | 'token' | 'queuedate'> & {
  feedbacktype: FeedbackType;
};

type SurveyResponse = Record<string, unknown>;
type StoredSurvey = {
  id: string;
  accountid: string;
  title: string;
  subject: SurveySubject;
  createdAt: number;
  response?: SurveyResponse;
  responsedate?: string;
};

type NewSurvey = Pick<StoredSurvey, 'accountid' | 'title' | 'subject'> & { createdAt?: number };

/** The `surveyinfo` of an order or an appointment. `status` is a getter, which returns the current status. */
export type SurveyInfo = { surveyid: string; readonly status: number };

const statuses = { pending: 0, answered: 1, expired: 2 };
const statusNames = ['pending', 'answered', 'expired'];
const lifetime = 90 * dayMs;

type Validator = (value: unknown) => boolean;
const isNumberUpTo =
  (maximum: number): Validator =>
  (value) =>
    Number.isInteger(value) && Number(value) >= 1 && Number(value) <= maximum;
const isListOfNumbersUpTo =
  (maximum: number): Validator =>
  (value) =>
    Array.isArray(value) && value.every(isNumberUpTo(maximum));
const isText: Validator = (value) => typeof value === 'string';
const isRating = isNumberUpTo(5);

type ResponseFormat = Record<string, Validator>;
const orderFormat: ResponseFormat = {
  orderrating: isRating,
  orderimprove: isListOfNumbersUpTo(4),
  orderopenfeedback: isText,
};
const consultationFormat: ResponseFormat = {
  consultexperience: isRating,
  describedoctor: isListOfNumbersUpTo(5),
  consultopenfeedback: isText,
  consultimprove: isListOfNumbersUpTo(7),
  consultimproveothers: isText,
};
const missedConsultationFormat: ResponseFormat = {
  consultationincompletereason: isNumberUpTo(3),
  consultincompleteimprove: isListOfNumbersUpTo(3),
  consultincompleteimproveopenfeedback: isText,
  notattend: isListOfNumbersUpTo(4),
  notattendopenfeedback: isText,
};

/** A patient who has missed the consultation answers other questions. */
const responseFormats: Record<FeedbackType, ResponseFormat[]> = {
  vc: [{ ...consultationFormat, callquality: isRating }, missedConsultationFormat],
  pc: [consultationFormat, missedConsultationFormat],
  medicine: [orderFormat],
  variro: [orderFormat],
  homeservice: [orderFormat],
};

/** Checks that all fields are valid, and none is missing or unknown. */
function hasFormat(response: SurveyResponse, format: ResponseFormat): boolean {
  const fields = Object.keys({ ...format, ...response });
  return fields.every((field) => format[field]?.(response[field]));
}

/**
 * Adds the endpoints for surveys about finished consultations and delivered orders. Patients can respond to each survey
 * once.
 */
export function surveyFeature(sandbox: Sandbox) {
  const { accountStore, sessions } = sandbox.getFeature(accountFeature);
  const { send: sendPushMessage } = sandbox.getFeature(pushFeature);
  const { emitToAccount } = sandbox.getFeature(socketFeature);
  const random = new SeededRandom('surveys');
  const storedSurveys = new Map<string, StoredSurvey>();
  const getCurrentTime = () => sandbox.clock.now();

  const getStatus = ({ response, createdAt }: StoredSurvey) => {
    if (response) return statuses.answered;
    const isExpired = getCurrentTime() - createdAt >= lifetime;
    return isExpired ? statuses.expired : statuses.pending;
  };
  const formatSurvey = (survey: StoredSurvey) => ({
    ...checkResponseType<typeof surveySchema>()({
      ...survey.subject,
      status: getStatus(survey),
      creationdate: toISO(survey.createdAt),
    }),
    responsedate: survey.responsedate ?? null,
    response: survey.response ?? null,
  });
  const sendNotification = ({ id, accountid, title }: StoredSurvey) => {
    const { devices = [] } = accountStore.find(accountid) ?? {};
    const notification = { title, body: 'How was it? Rate your experience.' };
    sendPushMessage({ notification, data: { surveyid: id } }, [...devices]);
  };

  const findSurvey = (context: Context) => storedSurveys.get(context.req.param('id') ?? '');
  const findOwnSurvey = (context: Context) => {
    const account = sessions.requireAccount(context);
    const survey = findSurvey(context);
    return survey?.accountid === account.id ? survey : undefined;
  };

  const api = sandbox.host('api').basePath('/api/survey');
  api.get('/:id', (context) => {
    const survey = findOwnSurvey(context);
    return context.json(survey ? { result: 1, survey: formatSurvey(survey) } : { result: -1 });
  });
  api.post('/:id', async (context) => {
    const survey = findOwnSurvey(context);
    const response = await parseBody(context);
    if (!survey) return context.json({ result: -1 });
    const isPending = getStatus(survey) === statuses.pending;
    const isValid = responseFormats[survey.subject.feedbacktype].some((format) => hasFormat(response, format));
    if (!isPending || !isValid) return context.json({ result: -9 });
    Object.assign(survey, { response, responsedate: toISO(getCurrentTime()) });
    return context.json({ result: 1, surveyid: survey.id });
  });

  const { control } = sandbox;
  const requireSurvey = (context: Context) => {
    const survey = findSurvey(context);
    if (!survey) throw httpError(404, 'There is no such survey.');
    return survey;
  };
  control.get('/surveys/:id', 'Returns a survey with the patient’s response.', (context) =>
    context.json(formatSurvey(requireSurvey(context))),
  );
  control.post('/surveys/:id/notify', 'Sends the notification about a survey again.', (context) => {
    sendNotification(requireSurvey(context));
    return context.json({});
  });
  control.post('/surveys/:id/expire', 'Ends the time in which the patient can respond to a survey.', (context) => {
    const survey = requireSurvey(context);
    survey.createdAt = getCurrentTime() - lifetime;
    return context.json(formatSurvey(survey));
  });

  const createButtons = (survey: StoredSurvey) => {
    const path = `/surveys/${survey.id}`;
    const surveyURL = `${sandbox.getOrigin('site')}/?surveyid=${survey.id}`;
    const buttons = [
      { label: 'Send notification', postPath: `${path}/notify` },
      { label: 'Open link', postPath: '/push/link', fixedFields: { address: surveyURL } },
    ];
    const isPending = getStatus(survey) === statuses.pending;
    return isPending ? [...buttons, { label: 'Expire', postPath: `${path}/expire` }] : buttons;
  };
  control.addSection('Surveys', ({ account }) => {
    const accountSurveys = [...storedSurveys.values()].filter(({ accountid }) => accountid === account.id);
    return accountSurveys.map((survey) => {
      const response = JSON.stringify(survey.response) ?? '';
      const text = `${survey.title}: ${statusNames[getStatus(survey)]} ${response}`;
      return { text: text.trim(), buttons: createButtons(survey) };
    });
  });

  return {
    /**
     * Creates a survey, and asks the patient to answer it. Returns the `surveyinfo` of the order or appointment that
     * the survey is about.
     */
    createSurvey({ accountid, title, subject, createdAt = getCurrentTime() }: NewSurvey): SurveyInfo {
      const survey: StoredSurvey = { id: random.createId(), accountid, title, subject, createdAt };
      storedSurveys.set(survey.id, survey);
      sendNotification(survey);
      const { partnercode, response, responsedate, ...eventFields } = formatSurvey(survey);
      const eventName = subject.orderid ? 'new-order-survey' : 'new-survey';
      emitToAccount(accountid, eventName, { _id: survey.id, ...eventFields });
      return {
        surveyid: survey.id,
        get status() {
          return getStatus(survey);
        },
      };
    },
  };
}
