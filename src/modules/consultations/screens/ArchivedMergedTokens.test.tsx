import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

const waitForCount = (count: number) =>
  waitFor(() => expect(screen.getByText(/You currently have/)).toHaveTextContent(`have ${count} merged`));

it('shows the number of merged profiles once it is known, and deletes only those profiles', async () => {
  const { own, daughters } = (await signIn()).records;
  openRoute('Flow__Notices/ArchivedMergedTokens');
  await waitForCount(1);
  await press('Delete All');
  await waitForCount(0);
  expect(store.getState().Account.details.validTokenObjects.map(({ token }) => token)).toEqual([
    own.token,
    daughters.token,
  ]);
});
