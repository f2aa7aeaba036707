import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getProfileMilestonesByMonth } from '@/modules/healthRecords/milestones/service';

import { MilestoneProgressSummary } from './MilestoneProgressSummary';

const route = 'profile/growthmilestones';
const boxes = (checked: boolean) => screen.queryAllByRole('checkbox', { checked });
const tick = async (title: string) => userEvent.click(await screen.findByText(title));
const openTab = (name: string) => userEvent.click(screen.getByRole('tab', { name }));

async function openChecklist() {
  const { girl } = await signInParent();
  openRoute(route, { profileID: girl.token });
  await screen.findByText('Can run');
  return girl;
}

it('saves a tick beside the earlier ones, also at the second try, and asks for feedback', async () => {
  const { token } = await openChecklist();
  await tick('Can run');
  await tick('Can run');
  expect(screen.queryByText('Save Changes')).toBeNull();

  await tick('Uses gestures beyond waving and pointing, such as nodding');
  await control.fault({ path: '/api/babybook/milestones/', method: 'POST', status: 500 });
  await press('Save Changes');
  await screen.findByText('Failed to update milestones');
  expect(boxes(true)).toHaveLength(10);
  await press('Save Changes');
  await screen.findByText(/How likely are you/);
  const { milestones } = await control.get<{ milestones: object }>(`/babybook/${token}`);
  expect(Object.values(milestones).filter(({ value }) => value === 1)).toHaveLength(10);
  expect(screen.queryByText(/Save Changes|Amazing Work/)).toBeNull();
});

it('lets nobody edit a group that never came, but keeps one that is known', async () => {
  await openChecklist();
  await control.fault({ path: '/api/babybook/milestones/', status: 500 });
  await openTab('18 months');
  await screen.findByText('The milestones could not be loaded.');
  expect(boxes(false)).toHaveLength(0);
  await press('Try again');
  await screen.findByText('Catch Up on Milestones You Might Have Missed!');

  await control.fault({ path: '/api/babybook/milestones/', status: 500 });
  await openTab('2 years');
  await screen.findByText('The latest changes could not be loaded.');
  screen.getByText('Can run');
  expect(boxes(true)).not.toHaveLength(0);
});

it('asks before unsaved ticks are dropped', async () => {
  await openChecklist();
  await tick('Can run');
  await userEvent.keyboard('{Escape}');
  await press('Cancel');
  await waitForRoute(route);
  await waitFor(() => expect(boxes(true)).toHaveLength(8));
  await openTab('2 years');
  await press('Discard');
  await waitFor(() => expect(boxes(true)).toHaveLength(9));
});

it.each([
  ['2 years', /Amazing Work!/],
  ['5 years', /reached the 5-year milestone/],
])('praises the completion of %s', async (tab, praise) => {
  await openChecklist();
  await openTab(tab);
  for (const box of await screen.findAllByRole('checkbox', { checked: false })) await userEvent.click(box);
  await press('Save Changes');
  await screen.findByText(praise);
  expect(screen.getByText('Baby has achieved all milestones!')).toBeTruthy();
});

it('shows the progress on the card once it is known, and its note closes without opening the checklist', async () => {
  const { girl } = await signInParent();
  openComponent(() => <MilestoneProgressSummary profileID={girl.token} onRetry={jest.fn()} />);
  const percents = () => screen.getAllByRole('progressbar').map((bar) => bar.getAttribute('aria-valuenow'));
  expect(percents()).toEqual([null]);
  await act(() => getProfileMilestonesByMonth(24, girl.token));
  expect(percents()).toEqual(['100', '75', '33', '75']);
  await press('Close');
  expect(screen.queryByText(/Check off/)).toBeNull();
  await waitForRoute('Start');
  await press('Milestone Progress');
  await waitForRoute(route, { profileID: girl.token });
});
