import { answerCaptcha } from '@test/answerCaptcha';
import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import user from '@testing-library/user-event';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { getReferenceData } from '@/modules/directory/service';
import { Booking } from '@/modules/directory/slice';

import { BubbleType, BotQuestionSequence as Steps } from './constants';
import { createBotMessage } from './messages';
import { SearchBotService } from './service';
import { SearchBot } from './slice';
import { isWaiting, openConversation, retry, send, sendEditedSummary } from './turns/conversation';
import { onSessionEnd } from './turns/ending';
import { storedSession } from './turns/Turn';

async function newSession() {
  const { answer } = await control.post<{ answer: string }>('/captcha');
  const { sessionid } = await SearchBotService.startSession(answer);
  return { sessionID: sessionid, age: 34, gender: 1, firstName: 'Liza' };
}
async function begin() {
  await signIn();
  const details = await newSession();
  openConversation(details);
  return { ...details, at: (step: string) => `/api/searchbot/session/${details.sessionID}/${step}` };
}
const newest = () => storedSession().messages[0];
const answered = () => waitFor(() => expect(storedSession().unanswered).toBeUndefined());
async function say(...texts: string[]) {
  for (const text of texts) {
    send(text);
    await answered();
  }
}
async function pressRetry() {
  const action = newest()?.extraData?.additionalChoices?.[0]?.action;
  if (action?.kind !== 'RETRY') throw new Error(`No retry is offered under "${newest()?.text}".`);
  retry(newest()?._id ?? '', action.input);
  await answered();
}
const press = async (name: string) => user.click(await screen.findByRole('button', { name }));

test('leads through questions, an edited summary and a failure to doctors, and asks about unclear criteria', async () => {
  const { at, sessionID } = await begin();
  send('Chest pain');
  expect(send('and more')).toBe(false);
  await answered();
  await control.fault({ path: at('answers'), status: 200, body: { status: 0 } });
  await say('Longer', 'Mild', 'At rest', 'With effort', 'No');
  sendEditedSummary('It hurts.');
  await answered();
  await control.fault({
    path: at('confirm'),
    status: 200,
    body: { status: 1, recommendations: [{ specialty: 'Astrology' }] },
  });
  await say('None');
  await pressRetry();
  expect(storedSession()).toMatchObject({
    currSeqIndex: Steps.RECOMMENDATION,
    complaint: 'Chest pain',
    intakesummary: 'Female, 34. It hurts. Notes: None',
  });

  await control.fault({ host: 'directory', path: '/api/directory/getdoctors', status: 500 });
  send('See Cardiology doctors', 'Cardiology');
  await answered();
  await pressRetry();
  expect(storedSession().messages[2]?.text).toMatch(/^Certainly! Here are some of our Cardiology doctors/);

  await say('somebody in Quezon tomorrow');
  expect(newest()?.extraData?.choices).toContain('Quezon City');
  await say('Quezon City');
  expect(newest()?.text).toBe("Just to make sure, when you mention 'tomorrow', do you mean:");
  await say(newest()?.extraData?.choices?.[0] ?? '');
  expect(storedSession().searchFilter).toMatchObject({
    specializations: [{ name: 'Cardiology' }],
    locations: [{ name: 'Quezon City' }],
    date: expect.stringMatching(/^\d{4}-/),
  });
  expect(await control.get(`/assistant/${sessionID}`)).toMatchObject({
    responses: ['Longer', 'Mild', 'With effort'],
    informed: expect.stringContaining('1. Dr.'),
  });
  await say('End Conversation');
  expect(storedSession().currSeqIndex).toBe(Steps.SESSION_END);
});

test('a second question that is on its way holds up no choice, and its answer brings the field back', async () => {
  const { at } = await begin();
  await getReferenceData();
  store.dispatch(SearchBot.setCurrSeqIndex(Steps.DOCTOR_RECOMMENDATION));
  for (const delay of [1, 1500]) await control.fault({ path: at('askassistant'), delay });
  send('somebody in Quezon');
  send('thanks');
  await waitFor(() => expect(newest()?.extraData?.choices).toContain('Quezon City'));
  expect(isWaiting(storedSession())).toBe(false);
  await waitFor(() => expect(newest()?.text).toMatch(/Which doctors shall I look for/));
  expect(storedSession().currSeqIndex).toBe(Steps.DOCTOR_RECOMMENDATION);
});

test.each([
  ['another person’s conversation', async () => openConversation(await newSession()), Steps.INTRO__START],
  ['an ended one', async () => onSessionEnd(), Steps.SESSION_END],
])('a late reply changes nothing in %s', async (_, moveOn, currSeqIndex) => {
  const { at } = await begin();
  const asking = jest.spyOn(SearchBotService, 'sendChiefComplaint');
  await control.fault({ path: at('complaint'), delay: 1000 });
  send('A rash');
  await moveOn();
  await asking.mock.results.at(-1)?.value;
  await getReferenceData();
  expect(storedSession()).toMatchObject({ currSeqIndex, questions: null });
  expect(storedSession().complaint).toBeUndefined();
});

test('offers again what the app was closed over', async () => {
  const details = await begin();
  store.dispatch(
    SearchBot.setUnanswered({ text: 'A cough', step: Steps.INTRO__START, questionIndex: 0, clarifications: [] }),
  );
  store.dispatch(SearchBot.addTypingBubble());
  openConversation(details);
  expect(storedSession().messages.some(({ bubbleType }) => bubbleType === BubbleType.TYPING)).toBe(false);
  await pressRetry();
  expect(newest()?.text).toBe('How long have you had this?');
});

test('a chat taken up at the specializations asks for a missing list until it comes', async () => {
  const { at: _, ...details } = await begin();
  store.dispatch(SearchBot.setRecommendations([{ specialty: 'Cardiology', reason: 'For your heart.' }]));
  store.dispatch(SearchBot.setCurrSeqIndex(Steps.RECOMMENDATION));
  store.dispatch(SearchBot.addMessages(createBotMessage('', BubbleType.SPECIALIZATION_RECOMMENDATION)));
  store.dispatch(Booking.appendAllReferenceData({ data: [{ category: 'doctor-specializations', values: [] }] }));
  const path = '/api/publicdirectory/v2/referencedata';
  await control.fault({ host: 'directory', path, status: 500 });
  await control.delete('/calls');
  openRoute('Screen__SpecializationChatbot', details);
  // The chat itself has asked, and meets the refusal.
  await waitFor(async () => expect(await control.calls(path)).toHaveLength(1));
  await press('Try again');
  await screen.findByRole('button', { name: 'See Doctors' });
});

test('the link’s intake trusts no captcha answer in the link, tells a refusal, and ends at the first question', async () => {
  await signIn();
  openRoute('SpecializationBot__BasicInfo', { action: 'tokenFetch', code: 'forged' } as never);
  await user.click(await screen.findByRole('radio', { name: 'Yes' }));
  await control.fault({ path: '/api/searchbot/session', status: 200, body: { status: 0 } });
  await press('Continue');
  await answerCaptcha();
  await screen.findByText('An error has occurred.');
  await press('Continue');
  await answerCaptcha();
  await user.type(await screen.findByLabelText('Health issue'), 'Rash');
  await press('Continue');
  await waitForRoute('Screen__SpecializationChatbot');
  expect(storedSession()).toMatchObject({ complaint: 'Rash', currSeqIndex: Steps.QUESTIONNAIRE });
});

test('the intake fills in the account’s details that come after the choice, beside what was typed', async () => {
  store.dispatch(ActionCreators.Account.logout());
  const { accesstoken } = await control.newAccount({ firstname: 'Liza', lastname: 'Reyes' });
  store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken));
  await control.fault({ path: '/api/patient/account', status: 500, times: 99 });
  openRoute('Screen__SpecializationChatbotIntro');
  await user.click(await screen.findByRole('radio', { name: 'Yes' }));
  await user.type(screen.getByLabelText(/First Name/), 'Elisa');
  await control.delete('/faults');
  await act(() => FetchAccountDetails());
  await screen.findByDisplayValue('Reyes');
  screen.getByDisplayValue('Elisa');
});

test('the menu ends the chat; a vote that fails keeps its remarks; a new concern starts afresh', async () => {
  const { at, ...details } = await begin();
  openRoute('Screen__SpecializationChatbot', details);
  await press('Conversation options');
  await press('End conversation');
  await press('NO');
  await user.type(await screen.findByRole('textbox'), 'Too far');
  await control.fault({ path: at('feedback'), status: 500 });
  await press('Send');
  await screen.findByText('Sorry, please try again.');
  await press('Send');
  await waitForRoute('Screen__SpecializationChatbot');
  expect(await control.get(`/assistant/${details.sessionID}`)).toMatchObject({
    feedback: { helpful: false, recommendationfeedback: 'Too far' },
  });
  await press('Start with a New Health Concern');
  await waitForRoute('Screen__SpecializationChatbotIntro');
  expect(storedSession().sessionID).toBeUndefined();
});
