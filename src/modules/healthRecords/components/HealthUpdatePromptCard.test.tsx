import { goTo, waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { sandbox } from '@test/sandbox';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { Text } from '@/components/text/StyledText';
import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { BabyBook } from '../babyBookSlice';
import { HealthUpdateArea } from './HealthUpdateArea';
import { HealthUpdatePromptCard } from './HealthUpdatePromptCard';

it('shows that the questionnaire could not be loaded, and loads it when the parent returns to the screen', async () => {
  const { token } = (await signInParent()).boy;
  const path = `/babybook/${token}/questionnaire`;
  const { responseid } = await sandbox.post<{ responseid: string }>(path, { status: 'draft' });
  await sandbox.addFault({ path: '/api/babybook/healthupdate/response/', status: 500 });
  openComponent(() => <HealthUpdatePromptCard responseid={responseid} token={token} source="msgs" />);
  await screen.findByText('Failed to retrieve information');

  await goTo('Flow__Notices/ArchivedMergedTokens');
  act(() => navigationRef.goBack());
  await userEvent.click(await screen.findByRole('button', { name: 'Resume' }));
  await waitForRoute('profile/healthUpdate', { responseid, token, source: 'msgs' });
});

it('shows the heading until a new baby book is found, and if the questionnaire can’t be loaded', async () => {
  const { token } = (await signInParent()).boy;
  const heading = <Text>All set</Text>;
  const openArea = () => openComponent(() => <HealthUpdateArea status="Queued" token={token} heading={heading} />);
  store.dispatch(BabyBook.setWhitelistedTokens([]));
  const { unmount } = openArea();
  expect(screen.getByText('All set')).toBeTruthy();
  await screen.findByText('Just a couple of quick steps:');
  unmount();

  await sandbox.addFault({ path: '/api/babybook/healthupdate/', status: 403 });
  openArea();
  expect(screen.queryByText('All set')).toBeNull();
  await screen.findByText("The doctor's questions could not be loaded.");
  expect(screen.getByText('All set')).toBeTruthy();
});
