/*
 * Simulates a programme that users can follow, join and report issues to, and hands out a fixed
 * questionnaire. State lives in memory inside `programFeature`: subscriptions belong to an
 * account, while memberships belong to a profile, so the two are independent of each other.
 * Requests of the app change these collections, and the control endpoints read them and switch
 * `isOpen`, which decides whether the membership endpoints answer normally. Outcomes travel as a
 * numeric `result` in the JSON body rather than as an HTTP status.
 */
import { readFileSync } from 'node:fs';
import type { Context } from 'hono';

import { parseBody, parseChanges, parseTexts } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';
import { createSettings } from '../settings.ts';
import { accountFeature } from './accounts/accounts.ts';
import { profileFeature } from './profiles.ts';

/**
 * For the two text types, `choices` holds the label of an input, such as "Times a week", instead
 * of options to pick from.
 */
type Question = { type: 'radio' | 'number_text' | 'free_text'; text: string; choices: string[] };

const questions: Question[] = [
  {
    type: 'radio',
    text: 'Which type of diabetes do you have?',
    choices: ['Type 1', 'Type 2', 'Gestational', 'Not sure'],
  },
  {
    type: 'radio',
    text: 'How is it treated?',
    choices: ['With insulin injections', 'With tablets', 'With diet and exercise alone'],
  },
  {
    type: 'number_text',
    text: 'How many times a week do you measure your blood sugar?',
    choices: ['Times a week'],
  },
  { type: 'free_text', text: 'Who is your doctor?', choices: ['Name'] },
];

/**
 * Numbers follow the position in the arrays and start at 1: "With tablets" is answer 2 of question
 * 2. Reordering `questions` therefore changes the numbers that the app receives.
 */
const sensorQuestionnaire = {
  _id: '649261b0c2dbf22e284a0347',
  session_id: 'sensor-sign-up',
  questions: questions.map(({ type, text, choices }, index) => ({
    question_number: index + 1,
    question_type: type,
    question: text,
    choices: choices.map((answer, choiceIndex) => ({ answer_number: choiceIndex + 1, answer })),
  })),
};

const results = { succeeded: 1, invalid: 0, notRegistered: -1, wrongCode: -2, programClosed: -3 };
/**
 * The value -1 has two meanings, which the endpoint tells apart: "not subscribed" when reading the
 * subscription, "already subscribed" when posting a new one.
 */
const subscriptionResults = { subscribed: 1, unknownProgram: 0, notSubscribed: -1, alreadySubscribed: -1 };

/**
 * Adds the endpoints for the coaching programme Quorvela, and for the questionnaire of the glucose sensor programme.
 */
export function programFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const { findProfile } = sandbox.getFeature(profileFeature);
  /** Subscriptions to news about the coaching programme Quorvela, by account id. */
  const subscriptions = new Map<string, object>();
  /** The answers that the programme's members gave when they registered, by profile id. */
  const members = new Map<string, unknown>();
  const issues: { accountid: string; remarks: string }[] = [];
  // Closing affects reading a membership as well as registering, so existing members get
  // `programClosed` too. Subscriptions and issue reports don't look at this flag.
  let isOpen = true;

  const api = sandbox.host('api').basePath('/api');
  api.get('/vxcampaignquestion/:id', (context) => {
    sessions.requireAccount(context);
    // An unknown id gives an empty object with status 200, not an error status.
    const isKnown = context.req.param('id') === sensorQuestionnaire._id;
    return context.json(isKnown ? { data: sensorQuestionnaire } : {});
  });
  api.post('/vxcampaignquestion/answer', async (context) => {
    sessions.requireAccount(context);
    // The answers are echoed under `data` and not stored. Without a `token` header, the response
    // is an empty object.
    const hasToken = Boolean(context.req.header('token'));
    return context.json(hasToken ? { data: await parseBody(context) } : {});
  });

  // Goes through `requireAccount`, so the endpoints that call this need no account check of their
  // own before it.
  const hasSubscribed = (context: Context) => subscriptions.has(sessions.requireAccount(context).id);
  api.get('/programs/prereg', (context) =>
    context.json({ result: results.succeeded, programs: hasSubscribed(context) ? ['quorvela'] : [] }),
  );
  api.get('/programs/prereg/quorvela', (context) => {
    const result = hasSubscribed(context) ? subscriptionResults.subscribed : subscriptionResults.notSubscribed;
    return context.json({ result });
  });
  api.post('/programs/prereg', async (context) => {
    // This comes before the body is read, so a repeated request gets -1 whatever its `programcode`
    // is, and the first subscription stays as it was.
    if (hasSubscribed(context)) return context.json({ result: subscriptionResults.alreadySubscribed });
    const subscription = await parseBody(context);
    if (subscription.programcode !== 'quorvela') return context.json({ result: subscriptionResults.unknownProgram });
    // Keeps the whole body, because the control endpoint lists it by account id.
    subscriptions.set(sessions.requireAccount(context).id, subscription);
    return context.json({ result: subscriptionResults.subscribed });
  });

  api.post('/programs/quorvela/reportissue', async (context) => {
    const account = sessions.requireAccount(context);
    const { remarks } = await parseTexts(context, 'remarks');
    // Missing or empty remarks are answered with 0, and no issue is recorded.
    if (!remarks) return context.json({ result: results.invalid });
    issues.push({ accountid: account.id, remarks });
    return context.json({ result: results.succeeded });
  });

  const createMemberResponse = () => ({
    result: results.succeeded,
    response: { redirect_url: `${sandbox.getOrigin('site')}/quorvela` },
  });
  // Asks for the settings on each call instead of keeping the codes from start-up.
  const getAccessCodes = () => createSettings(sandbox).accessCodes;
  api.get('/programs/quorvela/:profile', (context) => {
    const profile = findProfile(context);
    if (!profile) return context.json({ result: results.invalid });
    // The order of the checks decides the result: an unknown profile gives 0 even when the
    // programme is closed, and a closed programme gives -3 even to a member.
    if (!isOpen) return context.json({ result: results.programClosed });
    const isMember = members.has(profile.profileid);
    return context.json(isMember ? createMemberResponse() : { result: results.notRegistered });
  });
  api.post('/programs/quorvela/:profile', async (context) => {
    const profile = findProfile(context);
    const { registrationcode, profilingdata } = await parseBody(context);
    if (!profile) return context.json({ result: results.invalid });
    if (!isOpen) return context.json({ result: results.programClosed });
    // The setting is a comma-separated list and needs an exact match: "A1,B2" accepts "A1" and
    // "B2", but not "a1" or "A1,B2". Spaces around a comma would count as part of a code.
    const hasAccessCode = getAccessCodes().split(',').includes(String(registrationcode));
    if (!hasAccessCode) return context.json({ result: results.wrongCode });
    // Registering again with a valid code replaces the earlier answers of this profile.
    members.set(profile.profileid, profilingdata);
    return context.json(createMemberResponse());
  });

  // The pattern admits two file names, and both get the same sample PDF.
  sandbox.host('files').get('/quorvela/:name{Quorvela_(TC|Privacy)\\.pdf}', (context) => {
    const content = readFileSync(new URL('../samples/guide.pdf', import.meta.url));
    return context.body(content, 200, { 'content-type': 'application/pdf' });
  });

  sandbox.control.get(
    '/quorvela',
    'Lists who has subscribed to news about Quorvela, who has joined, and which issues were reported.',
    (context) =>
      context.json({
        subscribed: Object.fromEntries(subscriptions),
        members: Object.fromEntries(members),
        issues,
      }),
  );
  sandbox.control.post(
    '/quorvela',
    'Opens or closes Quorvela for registrations: `{ "open": false }`.',
    async (context) => {
      const { open } = await parseChanges(context, ['open']);
      isOpen = Boolean(open);
      return context.json({});
    },
  );
  // The section is a function, so its text and button follow the current state. The button posts
  // the opposite value: while the programme is open, it sends `open: false`.
  sandbox.control.addSection('Quorvela', () => [
    {
      text: `The programme is ${isOpen ? 'open' : 'closed'}. Access codes: ${getAccessCodes()}.`,
      buttons: [{ label: isOpen ? 'Close' : 'Open', postPath: '/quorvela', fixedFields: { open: !isOpen } }],
    },
  ]);
}
