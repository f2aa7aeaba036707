import { control } from '@test/control';
import { goTo, showsRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';

import { HealthUpdatePromptCard } from './HealthUpdatePromptCard';

it('tells of a failed load, and recovers at the next return', async () => {
  const { token } = (await signInParent()).boy;
  const path = `/babybook/${token}/questionnaire`;
  const { responseid } = await control.post<{ responseid: string }>(path, { status: 'draft' });
  await control.fault({ path: '/api/babybook/healthupdate/response/', status: 500 });
  openComponent(() => <HealthUpdatePromptCard responseid={responseid} token={token} source="msgs" />);
  await screen.findByText('Failed to retrieve information');

  await goTo('Flow__Notices/ArchivedMergedTokens');
  act(() => navigationRef.goBack());
  await userEvent.click(await screen.findByRole('button', { name: 'Resume' }));
  await showsRoute('profile/healthUpdate', { responseid, token, source: 'msgs' });
});
