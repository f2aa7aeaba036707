/*
 * Runs the folder screen and the `useFolder` hook against the sandbox. The first test looks for
 * the rendered titles. The second calls the hook in a component that renders nothing, and counts
 * the files after each step; every step builds on the previous one, so their order matters.
 */
import { openComponent, openRoute } from '@test/openRoute';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';

import { getTokenObject } from '@/core/requests/account';

import { useFolder } from './useFolder';

it('lists a doctor’s files and the lab results, with the names of the patient and the doctor as the title', async () => {
  const { records } = await signIn();
  openRoute('FileFolder', { tokenObject: getTokenObject(records.own.token) });
  expect(await screen.findByText('Lab Test Results')).toBeVisible();
  expect(await screen.findByRole('heading', { name: /^\w+ • Dr\. / })).toBeVisible();
  expect((await screen.findAllByText(/^Prescription from Dr\./)).length).toBeGreaterThan(0);
});

it('loads further pages without missing or repeating a file, even after a failed request or a refresh', async () => {
  const { token } = (await signIn()).records.daughters;
  const shareFile = () => sandbox.post(`/records/${token}/files`, { kind: 'certificate' });
  // Shares 24 files. The total of 25 below includes one that the record already had.
  for (let count = 1; count < 25; count += 1) await shareFile();
  let folder = {} as ReturnType<typeof useFolder>;
  openComponent(() => {
    folder = useFolder({ fileType: 'session', tokenObject: getTokenObject(token) });
    return null;
  });
  const getFileCountAfter = async (action: () => void) => {
    act(() => void action());
    await waitFor(() => expect(folder.query).toMatchObject({ isLoaded: true, refreshing: false }));
    return folder.storedFiles.length + folder.moreFiles.length;
  };

  expect(await getFileCountAfter(() => {})).toBe(20);
  await sandbox.addFault({ path: '/api/messages/session/files', status: 500 });
  expect(await getFileCountAfter(folder.loadMore)).toBe(20);
  // The failed request didn't advance the page index, so this call fetches the same page again.
  expect(await getFileCountAfter(folder.loadMore)).toBe(25);
  await shareFile();
  await waitFor(() => expect(folder.storedFiles).toHaveLength(21));
  // The new file has moved the others down by one. The second page now holds files 21 to 26, but
  // file 21 is already stored, so the total is 21 + 6 - 1 = 26.
  expect(await getFileCountAfter(folder.loadMore)).toBe(26);
  expect(await getFileCountAfter(folder.query.refresh)).toBe(21);
  expect(await getFileCountAfter(folder.loadMore)).toBe(26);
});
