import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

const counts = (count: number) =>
  waitFor(() => expect(screen.getByText(/You currently have/)).toHaveTextContent(`have ${count} merged`));

it('counts as the marks come in, and removes only the marked profiles', async () => {
  const { own, daughters } = (await signIn()).records;
  openRoute('Flow__Notices/ArchivedMergedTokens');
  await counts(1);
  await press('Delete All');
  await counts(0);
  expect(store.getState().Account.details.validTokenObjects.map(({ token }) => token)).toEqual([
    own.token,
    daughters.token,
  ]);
});
