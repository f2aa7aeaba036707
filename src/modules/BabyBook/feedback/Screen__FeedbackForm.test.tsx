import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

const route = 'profile/feedbackForm';

async function answer(...choices: string[]) {
  for (const name of choices) await userEvent.click(await screen.findByRole('radio', { name }));
  await press('Submit');
}

it('sends the prompt’s score with the answers, once the end of the form was shown', async () => {
  const { girl } = await signInParent();
  openRoute(route, { feedbackValue: 0 });
  await userEvent.type(await screen.findByLabelText('What could we improve on?'), 'Teeth');
  await answer('Not yet, but I plan to');
  expect(await control.calls('/api/babybook/feedback')).toEqual([]);
  await press('Submit');
  await waitForRoute('Start');
  const answers = { rating: 0, mentionedToDoctor: 'no-but-planning-to', improvementSuggestions: 'Teeth' };
  const { heard } = await control.get<{ heard: object[] }>(`/babybook/${girl.token}`);
  expect(heard).toEqual([{ token: girl.token, allowContact: false, ...answers }]);
});

it.each([
  ['a missing answer', ['4', 'Yes', 'Yes'], undefined, /Please fill up all fields/],
  ['a failed request', ['4', 'Yes'], 500, /error|wrong|problem/i],
])('stays open and tells of %s', async (_, choices, status, message) => {
  await signInParent();
  if (status) await control.fault({ path: '/api/babybook/feedback', status });
  openRoute(route);
  await answer(...choices);
  await press('Submit');
  await screen.findByText(message);
  await waitForRoute(route);
});

it('asks before it is left', async () => {
  await signInParent();
  openRoute(route);
  await press(/back/i);
  await press('No, continue');
  await userEvent.keyboard('{Escape}');
  await press('Yes, exit');
  await waitForRoute('Start');
});
