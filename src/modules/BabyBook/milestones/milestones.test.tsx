import { waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getProfileMilestonesByMonth } from '@/modules/healthRecords/milestones/service';

import { MilestoneProgressSummary } from './MilestoneProgressSummary';

const checklistRoute = 'profile/growthmilestones';
const milestonesPath = '/api/babybook/milestones/';
const getCheckboxes = (checked: boolean) => screen.queryAllByRole('checkbox', { checked });
const toggleMilestone = async (title: string) => userEvent.click(await screen.findByText(title));
const openTab = (name: string) => userEvent.click(screen.getByRole('tab', { name }));

async function openChecklist() {
  const { girl } = await signInParent();
  openRoute(checklistRoute, { profileID: girl.token });
  await screen.findByText('Can run');
  return girl;
}

it('saves a change without losing earlier ones, also after a failed request, and then asks for feedback', async () => {
  const { token } = await openChecklist();
  await toggleMilestone('Can run');
  await toggleMilestone('Can run');
  expect(screen.queryByText('Save Changes')).toBeNull();

  await toggleMilestone('Uses gestures beyond waving and pointing, such as nodding');
  await sandbox.addFault({ path: milestonesPath, method: 'POST', status: 500 });
  await press('Save Changes');
  await screen.findByText('Failed to update milestones');
  expect(getCheckboxes(true)).toHaveLength(10);
  await press('Save Changes');
  await screen.findByText(/How likely are you/);
  const { milestones } = await sandbox.get<{ milestones: object }>(`/babybook/${token}`);
  expect(Object.values(milestones).filter(({ value }) => value === 1)).toHaveLength(10);
  expect(screen.queryByText(/Save Changes|Amazing Work/)).toBeNull();
});

it('only shows the checkboxes of an age group that has been loaded before', async () => {
  await openChecklist();
  await sandbox.addFault({ path: milestonesPath, status: 500 });
  await openTab('18 months');
  await screen.findByText('The milestones could not be loaded.');
  expect(getCheckboxes(false)).toHaveLength(0);
  await press('Try again');
  await screen.findByText('Catch Up on Milestones You Might Have Missed!');

  await sandbox.addFault({ path: milestonesPath, status: 500 });
  await openTab('2 years');
  await screen.findByText('The latest changes could not be loaded.');
  screen.getByText('Can run');
  expect(getCheckboxes(true)).not.toHaveLength(0);
});

it('asks before unsaved changes are discarded', async () => {
  await openChecklist();
  await toggleMilestone('Can run');
  await userEvent.keyboard('{Escape}');
  await press('Cancel');
  await waitForRoute(checklistRoute);
  await waitFor(() => expect(getCheckboxes(true)).toHaveLength(8));
  await openTab('2 years');
  await press('Discard');
  await waitFor(() => expect(getCheckboxes(true)).toHaveLength(9));
});

it.each([
  ['2 years', /Amazing Work!/],
  ['5 years', /reached the 5-year milestone/],
])('congratulates the parent when all milestones of the group "%s" are achieved', async (tab, congratulation) => {
  await openChecklist();
  await openTab(tab);
  for (const checkbox of await screen.findAllByRole('checkbox', { checked: false })) await userEvent.click(checkbox);
  await press('Save Changes');
  await screen.findByText(congratulation);
  expect(screen.getByText('Baby has achieved all milestones!')).toBeTruthy();
});

it('shows the progress on the dashboard card, and closes its note without opening the checklist', async () => {
  const { girl } = await signInParent();
  openComponent(() => <MilestoneProgressSummary profileID={girl.token} onRetry={jest.fn()} />);
  const getPercentages = () => screen.getAllByRole('progressbar').map((bar) => bar.getAttribute('aria-valuenow'));
  // Before the milestones load, the only element with the role "progressbar" is the spinner, which has no value.
  expect(getPercentages()).toEqual([null]);
  await act(() => getProfileMilestonesByMonth(24, girl.token));
  expect(getPercentages()).toEqual(['100', '75', '33', '75']);
  await press('Close');
  expect(screen.queryByText(/Check off/)).toBeNull();
  await waitForRoute('Start');
  await press('Milestone Progress');
  await waitForRoute(checklistRoute, { profileID: girl.token });
});
