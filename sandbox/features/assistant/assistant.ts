/*
 * Runs a health assistant conversation as a series of POST requests, kept in a map in memory.
 * Opening a session redeems a captcha token and stores an empty conversation under a new id;
 * `addStep` then checks the owner before each later step. The steps build on each other: "answers"
 * needs the concern that "complaint" stored, and "confirm" needs both the concern and the answers.
 * The topic isn't stored but found again from the complaint, so these steps agree on it. Free
 * questions go to `answerMessage` and need no earlier step.
 */
import { SeededRandom } from '../../random.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import { specialties } from '../../samples/directory/specialties.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { answerMessage } from './answerMessage.ts';
import { findTopic, getQuestions } from './topics.ts';

/** What the patient and the app have sent in one conversation. `GET /control/assistant/:id` returns these fields. */
type Conversation = {
  /**
   * The account that opened the session. `addStep` rejects requests from other accounts.
   */
  accountid: string;
  concern?: { age: number; gender: number; complaint: string };
  /** The answers to the assistant's questions. */
  responses?: unknown[];
  intakesummary?: string;
  /** The last message that the app itself has written, such as a summary of the doctors on the screen. */
  informed?: string;
  feedback?: { helpful: unknown; recommendationfeedback: unknown };
};

/**
 * Sent as a normal JSON response, so the app has to read `status` to notice a rejection.
 */
const rejectedResponse = { status: 0 };

/**
 * Looks for an exact match of the name. A specialty that isn't in the sample directory gets the
 * general wording.
 */
function getRecommendationReason(specialtyName: string) {
  const specialty = specialties.find(({ name }) => name === specialtyName);
  return `These doctors see patients for ${specialty?.treatedConditions ?? 'their general well-being'}.`;
}

/** Simulates the health assistant with keywords. It uses no AI model, and gives no medical advice. */
export function assistantFeature(sandbox: Sandbox) {
  const { sessions, captcha } = sandbox.getFeature(accountFeature);
  const random = new SeededRandom('assistant');
  const conversations = new Map<string, Conversation>();
  const routes = sandbox.host('api').basePath('/api/searchbot/session');

  routes.post('/', async (context) => {
    const { id: accountid } = sessions.requireAccount(context);
    const { token } = await parseTexts(context, 'token');
    // Comes before the id is created, so a failed captcha leaves no conversation behind.
    const hasSolvedCaptcha = captcha.answerTokens.redeem(token);
    if (!hasSolvedCaptcha) return context.json(rejectedResponse);
    const sessionid = random.createId();
    conversations.set(sessionid, { accountid });
    return context.json({ status: 1, sessionid });
  });

  /**
   * Adds an endpoint for one step of a conversation. `handleStep` returns the response, or undefined to reject the
   * request.
   */
  const addStep = (
    name: string,
    handleStep: (conversation: Conversation, body: Record<string, unknown>) => object | undefined,
  ) =>
    routes.post(`/:id/${name}`, async (context) => {
      const account = sessions.requireAccount(context);
      const conversation = conversations.get(context.req.param('id') ?? '');
      // An unknown id gives undefined, which equals no account id. Unknown sessions and those of
      // other accounts thus get the same rejection.
      if (conversation?.accountid !== account.id) return context.json(rejectedResponse);
      const response = handleStep(conversation, await parseBody(context));
      // An empty object is truthy, so a step that returns {} is answered with { status: 1 }.
      return context.json(response ? { status: 1, ...response } : rejectedResponse);
    });

  addStep('complaint', (conversation, { age, gender, complaint }) => {
    if (typeof complaint !== 'string' || !complaint.trim()) return undefined;
    conversation.concern = { age: Number(age), gender: Number(gender), complaint };
    return { questions: getQuestions(findTopic(complaint)) };
  });
  addStep('answers', (conversation, { responses }) => {
    const { concern } = conversation;
    if (!concern || !Array.isArray(responses)) return undefined;
    // The same complaint leads to the same topic, so these are the questions that the "complaint"
    // step sent. There must be one response for each of the three.
    const questions = getQuestions(findTopic(concern.complaint));
    if (responses.length !== questions.length) return undefined;
    conversation.responses = responses;
    // Relies on the order of `getQuestions`: duration, strength, then the question of the topic.
    const [duration, strength, topicAnswer] = responses.map((answer) => String(answer).toLowerCase());
    // The summary adds its own full stop, so "My chest hurts!!" becomes "My chest hurts" first.
    const complaint = concern.complaint.replace(/[.!?]+$/, '');
    const [, , topicQuestion] = questions;
    // Topic questions end with a question mark. "When do you feel it?" becomes the label "When do
    // you feel it".
    const topicQuestionWithoutMark = topicQuestion?.question.slice(0, -1);
    return {
      summary: `Your concern: ${complaint}. Duration: ${duration}. Strength: ${strength}. ${topicQuestionWithoutMark}: ${topicAnswer}.`,
    };
  });
  addStep('confirm', (conversation, { summary, othernotes }) => {
    const { concern, responses } = conversation;
    if (!concern || !responses) return undefined;
    const { age, gender, complaint } = concern;
    const { specialties: topicSpecialties } = findTopic(complaint);
    const isChild = age < 18;
    // At 17, Pediatrics comes before the specialties of the topic; at 18 it is left out. The
    // spread makes a new array, because the topic's own list is shared by all conversations.
    const recommendedSpecialties = isChild ? ['Pediatrics', ...topicSpecialties] : topicSpecialties;
    const genderName = gender ? 'Female' : 'Male';
    // The summary comes back from the app and may contain line breaks. Each run of whitespace
    // becomes one space.
    const summaryInOneLine = String(summary).replace(/\s+/g, ' ');
    const intakesummary = `${genderName}, ${age}. ${summaryInOneLine} Notes: ${othernotes}`;
    conversation.intakesummary = intakesummary;
    const recommendations = recommendedSpecialties.map((specialty) => ({
      specialty,
      reason: getRecommendationReason(specialty),
    }));
    return { recommendations, intakesummary };
  });
  // Stores nothing in the conversation, so the control endpoint doesn't show these questions.
  addStep('askassistant', (_conversation, { userinput }) => ({ response: answerMessage(String(userinput)) }));
  addStep('informassistant', (conversation, { systeminput }) => {
    conversation.informed = String(systeminput);
    return {};
  });
  addStep('feedback', (conversation, { helpful, recommendationfeedback }) => {
    conversation.feedback = { helpful, recommendationfeedback };
    return {};
  });

  // An unknown id gives an empty object instead of an error.
  sandbox.control.get(
    '/assistant/:id',
    'Returns what the patient and the app have sent to the health assistant in one conversation.',
    (context) => context.json(conversations.get(context.req.param('id')) ?? {}),
  );
  // `fault` is spread last, so it could also replace the default path or count.
  const createFaultButton = (label: string, fault: object) => ({
    label,
    postPath: '/faults',
    fixedFields: { path: '/api/searchbot/', times: 1, ...fault },
  });
  sandbox.control.addSection('Health assistant', () => [
    {
      text: 'The assistant knows these concerns: chest pain, headache, stomach ache, rash, cough, sore throat, back pain, anxiety.',
    },
    {
      text: 'After its recommendation, you can write: “a cardiologist in Makati”, “in Quezon”, “tomorrow afternoon”, “accept Lingap”, “how much?”.',
    },
    {
      text: 'The next response of the assistant',
      buttons: [createFaultButton('Takes 20 seconds', { delay: 20_000 }), createFaultButton('Fails', { status: 500 })],
    },
  ]);
}
