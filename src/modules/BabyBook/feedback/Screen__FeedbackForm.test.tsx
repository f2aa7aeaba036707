/*
 * Tests the feedback form in the opened app against a sandbox: sending it, staying open after
 * errors, and asking before the parent leaves. The first press on "Submit" only scrolls to the
 * end, so `fillForm` makes that press and the tests press again to send.
 */
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

const formRoute = 'profile/feedbackForm';

/** Selects radio buttons, and then scrolls to the end of the form by pressing "Submit" for the first time. */
async function fillForm(...optionNames: string[]) {
  for (const name of optionNames) await userEvent.click(await screen.findByRole('radio', { name }));
  await press('Submit');
}

it('sends the score of the prompt with the form, after the parent has seen the end of the form', async () => {
  const { girl } = await signInParent();
  // The test presses no score, so the 0 can only come from the route. It also shows that 0 isn't
  // mistaken for a missing score.
  openRoute(formRoute, { feedbackValue: 0 });
  await userEvent.type(await screen.findByLabelText('What could we improve on?'), 'Teeth');
  await fillForm('Not yet, but I plan to');
  // Nothing may have been sent by the first press.
  expect(await sandbox.getRequests('/api/babybook/feedback')).toEqual([]);
  await press('Submit');
  await waitForRoute('Start');
  // The radio button is pressed by its label, but its id is sent.
  const formValues = { rating: 0, mentionedToDoctor: 'no-but-planning-to', improvementSuggestions: 'Teeth' };
  const { heard: sentFeedback } = await sandbox.get<{ heard: object[] }>(`/babybook/${girl.token}`);
  expect(sentFeedback).toEqual([{ token: girl.token, allowContact: false, ...formValues }]);
});

// The first row differs from the valid answers of the second by another press on "Yes", which
// clears the answer again.
it.each([
  ['a missing value', ['4', 'Yes', 'Yes'], undefined, /Please fill up all fields/],
  ['a failed request', ['4', 'Yes'], 500, /error|wrong|problem/i],
])('stays open and shows an error after %s', async (_, optionNames, status, message) => {
  await signInParent();
  if (status) await sandbox.addFault({ path: '/api/babybook/feedback', status });
  openRoute(formRoute);
  await fillForm(...optionNames);
  await press('Submit');
  await screen.findByText(message);
  await waitForRoute(formRoute);
});

it('asks before the parent leaves the form', async () => {
  await signInParent();
  openRoute(formRoute);
  // The question is opened twice: "No, continue" closes it the first time, and Escape has to bring
  // it back before "Yes, exit" can be pressed.
  await press(/back/i);
  await press('No, continue');
  await userEvent.keyboard('{Escape}');
  await press('Yes, exit');
  await waitForRoute('Start');
});
