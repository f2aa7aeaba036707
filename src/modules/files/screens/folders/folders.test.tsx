import { control } from '@test/control';
import { openComponent, openRoute } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';

import { getTokenObject } from '@/core/requests/account';

import { useFolder } from './useFolder';

it('shows a doctor’s files with the lab results, under the names that the app knows', async () => {
  const { records } = await signIn();
  openRoute('FileFolder', { tokenObject: getTokenObject(records.own.token) });
  expect(await screen.findByText('Lab Test Results')).toBeVisible();
  expect(await screen.findByRole('heading', { name: /^\w+ • Dr\. / })).toBeVisible();
  expect((await screen.findAllByText(/^Prescription from Dr\./)).length).toBeGreaterThan(0);
});

it('pages on without a gap or a repeat, also after a failure, and anew after a refresh', async () => {
  const { token } = (await signIn()).records.daughters;
  const share = () => control.post(`/records/${token}/files`, { kind: 'certificate' });
  for (let count = 1; count < 25; count += 1) await share();
  let folder = {} as ReturnType<typeof useFolder>;
  openComponent(() => {
    folder = useFolder('session', getTokenObject(token));
    return null;
  });
  const shownAfter = async (step: () => void) => {
    act(() => void step());
    await waitFor(() => expect(folder).toMatchObject({ isLoaded: true, refreshing: false }));
    return folder.stored.length + folder.more.length;
  };

  expect(await shownAfter(() => {})).toBe(20);
  await control.fault({ path: '/api/messages/session/files', status: 500 });
  expect(await shownAfter(folder.loadMore)).toBe(20);
  expect(await shownAfter(folder.loadMore)).toBe(25);
  await share();
  await waitFor(() => expect(folder.stored).toHaveLength(21));
  expect(await shownAfter(folder.loadMore)).toBe(26);
  expect(await shownAfter(folder.refresh)).toBe(21);
  expect(await shownAfter(folder.loadMore)).toBe(26);
});
