/*
 * Runs whole conversations with the health assistant against a sandbox server, partly through its
 * functions and partly through the rendered screens. Each test opens a session, sends messages or
 * presses buttons, and then checks the session in the shared store or what the sandbox has
 * recorded. Faults added to the sandbox make chosen requests fail or arrive late, so they have to
 * be added before the message or button press that triggers the request.
 */
import { answerCaptcha } from '@test/answerCaptcha';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { sandbox } from '@test/sandbox';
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
import {
  isWaitingForChatbot,
  openConversation,
  retryInput,
  sendEditedSummary,
  sendMessage,
} from './replies/conversation';
import { onSessionEnd } from './replies/onSessionEnd';
import { getSession } from './replies/session';
import { SearchBotService } from './service';
import { SearchBot } from './slice';

/**
 * The sandbox supplies the captcha answer, so no captcha screen is needed. The result has the
 * fields that both `openConversation` and the chat route take.
 */
async function createSession() {
  const { answer: captchaCode } = await sandbox.post<{ answer: string }>('/captcha');
  const { sessionid } = await SearchBotService.startSession(captchaCode);
  return { sessionID: sessionid, age: 34, gender: 1, firstName: 'Liza' };
}

/**
 * Signs in before it creates the session. `getPath` contains the id of this session, so a fault
 * added with it targets this conversation only.
 */
async function startConversation() {
  await signIn();
  const details = await createSession();
  openConversation(details);
  const getPath = (endpoint: string) => `/api/searchbot/session/${details.sessionID}/${endpoint}`;
  return { details, getPath };
}

/**
 * The session keeps its messages newest first, so index 0 is the last one added.
 */
const getNewestMessage = () => getSession().messages[0];

/**
 * `unanswered` holds the patient's input until the chatbot has dealt with it, including when the
 * request ends in an error message.
 */
const waitForChatbot = () => waitFor(() => expect(getSession().unanswered).toBeUndefined());

/**
 * Waits after each text, because `sendMessage` can refuse a text while the previous one is
 * unanswered.
 */
async function sendMessages(...texts: string[]) {
  for (const text of texts) {
    sendMessage(text);
    await waitForChatbot();
  }
}

/**
 * Retries as the button in the error message does, with the input stored in its action. Throws if
 * the newest message offers no retry, so a test can't pass when the expected error never appeared.
 */
async function pressRetry() {
  const errorMessage = getNewestMessage();
  const action = errorMessage?.extraData?.additionalChoices?.[0]?.action;
  if (action?.kind !== 'RETRY') throw new Error(`The message "${errorMessage?.text}" has no button to retry.`);
  retryInput(errorMessage?._id ?? '', action.input);
  await waitForChatbot();
}

const pressButton = async (name: string) => user.click(await screen.findByRole('button', { name }));

test('recommends doctors after the questionnaire, and asks about unclear search criteria', async () => {
  const { details, getPath } = await startConversation();
  sendMessage('Chest pain');
  // The first message has no response yet, so the second is refused and `sendMessage` returns
  // false.
  expect(sendMessage('and more')).toBe(false);
  await waitForChatbot();
  // A response with HTTP status 200 but `status: 0` in its body counts as a failure. It hits the
  // submission after the third answer, so "At rest" is lost and "With effort" answers that
  // question again. "No" then rejects the summary, which leads to the edited one.
  await sandbox.addFault({ path: getPath('answers'), status: 200, body: { status: 0 } });
  await sendMessages('Longer', 'Mild', 'At rest', 'With effort', 'No');
  sendEditedSummary('It hurts.');
  await waitForChatbot();
  // The directory has no such specialty, so the chatbot shows an error with a retry button instead
  // of the recommendation. The retry then gets the regular response.
  const unknownSpecialty = { status: 1, recommendations: [{ specialty: 'Astrology' }] };
  await sandbox.addFault({ path: getPath('confirm'), status: 200, body: unknownSpecialty });
  await sendMessages('None');
  await pressRetry();
  // The summary joins the session's details with the patient's texts: gender 1 and age 34 give
  // "Female, 34.", followed by the edited summary and the notes.
  expect(getSession()).toMatchObject({
    currSeqIndex: Steps.RECOMMENDATION,
    complaint: 'Chest pain',
    intakesummary: 'Female, 34. It hurts. Notes: None',
  });

  await sandbox.addFault({ host: 'directory', path: '/api/directory/getdoctors', status: 500 });
  sendMessage('See Cardiology doctors', 'Cardiology');
  await waitForChatbot();
  await pressRetry();
  // Index 2 because two newer messages follow the one that introduces the doctors.
  expect(getSession().messages[2]?.text).toMatch(/^Certainly! Here are some of our Cardiology doctors/);

  // Both the place and the date are unclear. The chatbot asks about them one after the other,
  // first the city and then the day.
  await sendMessages('somebody in Quezon tomorrow');
  expect(getNewestMessage()?.extraData?.choices).toContain('Quezon City');
  await sendMessages('Quezon City');
  expect(getNewestMessage()?.text).toBe("Just to make sure, when you mention 'tomorrow', do you mean:");
  const suggestedDate = getNewestMessage()?.extraData?.choices?.[0] ?? '';
  await sendMessages(suggestedDate);
  // The filter stores the date with the year first, unlike the format in which the chat displays
  // dates.
  expect(getSession().searchFilter).toMatchObject({
    specializations: [{ name: 'Cardiology' }],
    locations: [{ name: 'Quezon City' }],
    date: expect.stringMatching(/^\d{4}-/),
  });
  expect(await sandbox.get(`/assistant/${details.sessionID}`)).toMatchObject({
    responses: ['Longer', 'Mild', 'With effort'],
    informed: expect.stringContaining('1. Dr.'),
  });
  await sendMessages('End Conversation');
  expect(getSession().currSeqIndex).toBe(Steps.SESSION_END);
});

test('lets the patient choose or type while another question is still in flight', async () => {
  const { getPath } = await startConversation();
  await getReferenceData();
  store.dispatch(SearchBot.setCurrSeqIndex(Steps.DOCTOR_RECOMMENDATION));
  // The first request is answered almost at once and the second much later, so the question about
  // the city appears while "thanks" is still unanswered.
  for (const delay of [1, 1500]) await sandbox.addFault({ path: getPath('askassistant'), delay });
  sendMessage('somebody in Quezon');
  sendMessage('thanks');
  await waitFor(() => expect(getNewestMessage()?.extraData?.choices).toContain('Quezon City'));
  expect(isWaitingForChatbot(getSession())).toBe(false);
  // The late reply still arrives, and the conversation returns to the step it was in before the
  // question.
  await waitFor(() => expect(getNewestMessage()?.text).toMatch(/Which doctors shall I look for/));
  expect(getSession().currSeqIndex).toBe(Steps.DOCTOR_RECOMMENDATION);
});

// Each row makes the pending response obsolete in a different way, and names the step that the
// session must still have afterwards.
test.each([
  ['another session was opened', async () => openConversation(await createSession()), Steps.INTRO__START],
  ['the conversation has ended', async () => onSessionEnd(), Steps.SESSION_END],
])('ignores a late response after %s', async (_, changeSession, expectedStep) => {
  const { getPath } = await startConversation();
  // The spy still calls the real method. It is only there to give the test the promise of the
  // request.
  const sendChiefComplaint = jest.spyOn(SearchBotService, 'sendChiefComplaint');
  await sandbox.addFault({ path: getPath('complaint'), delay: 1000 });
  sendMessage('A rash');
  await changeSession();
  // Waits for the delayed request itself. The session already looks as expected before the
  // response arrives, so checking earlier would prove nothing.
  await sendChiefComplaint.mock.results.at(-1)?.value;
  await getReferenceData();
  expect(getSession()).toMatchObject({ currSeqIndex: expectedStep, questions: null });
  expect(getSession().complaint).toBeUndefined();
});

test('offers to retry a message if the app was closed before the response', async () => {
  const { details } = await startConversation();
  // Recreates what the store contains if the app closes during a request: an unanswered input and
  // a typing bubble. Opening the same session again has to replace the bubble with an offer to
  // retry.
  const unansweredInput = { text: 'A cough', step: Steps.INTRO__START, questionIndex: 0, clarifications: [] };
  store.dispatch(SearchBot.setUnansweredInput(unansweredInput));
  store.dispatch(SearchBot.addTypingBubble());
  openConversation(details);
  expect(getSession().messages.some(({ bubbleType }) => bubbleType === BubbleType.TYPING)).toBe(false);
  await pressRetry();
  expect(getNewestMessage()?.text).toBe('How long have you had this?');
});

test('lets the patient reload the missing list of specialties in a reopened conversation', async () => {
  const { details } = await startConversation();
  store.dispatch(SearchBot.setRecommendations([{ specialty: 'Cardiology', reason: 'For your heart.' }]));
  store.dispatch(SearchBot.setCurrSeqIndex(Steps.RECOMMENDATION));
  store.dispatch(SearchBot.addMessages(createBotMessage('', BubbleType.SPECIALIZATION_RECOMMENDATION)));
  // Empties the list of specialties in the store, so the recommendation can't be shown until the
  // list has been fetched again.
  store.dispatch(Booking.appendAllReferenceData({ data: [{ category: 'doctor-specializations', values: [] }] }));
  const path = '/api/publicdirectory/v2/referencedata';
  await sandbox.addFault({ host: 'directory', path, status: 500 });
  // Clears the recorded calls, so that the count below includes only requests made after the chat
  // opens.
  await sandbox.delete('/calls');
  openRoute('Screen__SpecializationChatbot', details);
  // The chat fetches the list when it opens. This request fails.
  await waitFor(async () => expect(await sandbox.getRequests(path)).toHaveLength(1));
  await pressButton('Try again');
  await screen.findByRole('button', { name: 'See Doctors' });
});

test('ignores a captcha code in a link, shows a rejection, and opens the chat with the first question', async () => {
  await signIn();
  // The cast to `never` gets these params past the type check of the route. The test still has to
  // solve a captcha after pressing "Continue", which shows that the code in the link isn't used.
  openRoute('SpecializationBot__BasicInfo', { action: 'tokenFetch', code: 'forged' } as never);
  await user.click(await screen.findByRole('radio', { name: 'Yes' }));
  await sandbox.addFault({ path: '/api/searchbot/session', status: 200, body: { status: 0 } });
  await pressButton('Continue');
  await answerCaptcha();
  await screen.findByText('An error has occurred.');
  await pressButton('Continue');
  await answerCaptcha();
  await user.type(await screen.findByLabelText('Health issue'), 'Rash');
  await pressButton('Continue');
  await waitForRoute('Screen__SpecializationChatbot');
  // The complaint was already sent from the intro, so the chat starts with the questionnaire and
  // doesn't ask for the complaint again.
  expect(getSession()).toMatchObject({ complaint: 'Rash', currSeqIndex: Steps.QUESTIONNAIRE });
});

test('fills in account details that arrive late, but keeps what the patient has typed', async () => {
  store.dispatch(ActionCreators.Account.logout());
  const { accesstoken } = await sandbox.createAccount({ firstname: 'Liza', lastname: 'Reyes' });
  // Sets only the token instead of calling `signIn`, and the fault below makes the account request
  // fail repeatedly. The form therefore opens without account details.
  store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken));
  await sandbox.addFault({ path: '/api/patient/account', status: 500, times: 99 });
  openRoute('Screen__SpecializationChatbotIntro');
  await user.click(await screen.findByRole('radio', { name: 'Yes' }));
  await user.type(screen.getByLabelText(/First Name/), 'Elisa');
  await sandbox.delete('/faults');
  // `act` is needed because the fetched details re-render the mounted form.
  await act(() => FetchAccountDetails());
  await screen.findByDisplayValue('Reyes');
  // The account says "Liza", but the typed "Elisa" has to stay. `getByDisplayValue` throws if it
  // is gone.
  screen.getByDisplayValue('Elisa');
});

test('ends the chat from the menu, keeps the remarks after a failed feedback, and starts a new session', async () => {
  const { details, getPath } = await startConversation();
  openRoute('Screen__SpecializationChatbot', details);
  await pressButton('Conversation options');
  await pressButton('End conversation');
  // Answers that the recommendation didn't help, which the sandbox later records as `helpful:
  // false`.
  await pressButton('NO');
  await user.type(await screen.findByRole('textbox'), 'Too far');
  await sandbox.addFault({ path: getPath('feedback'), status: 500 });
  await pressButton('Send');
  await screen.findByText('Sorry, please try again.');
  // Sends again without retyping, so the recorded remarks prove that the failed attempt didn't
  // clear them.
  await pressButton('Send');
  await waitForRoute('Screen__SpecializationChatbot');
  expect(await sandbox.get(`/assistant/${details.sessionID}`)).toMatchObject({
    feedback: { helpful: false, recommendationfeedback: 'Too far' },
  });
  await pressButton('Start with a New Health Concern');
  await waitForRoute('Screen__SpecializationChatbotIntro');
  expect(getSession().sessionID).toBeUndefined();
});
