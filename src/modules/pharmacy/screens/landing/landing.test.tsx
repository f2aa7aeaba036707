/*
 * Runs the landing page against a sandbox server with injected faults, and checks that searching
 * and reordering still work after errors. Each test starts from a reset store, a new sign-in and a
 * window width of 360.
 */
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { setWindowWidth } from '@test/windowWidth';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';

/**
 * Waits until at least one button has the name, then presses the first, since several may share
 * it.
 */
const pressFirst = async (name: string) =>
  userEvent.click((await screen.findAllByRole('button', { name }))[0] as HTMLElement);

beforeEach(async () => {
  setWindowWidth(360);
  store.dispatch({ type: 'system/reset' });
  await signIn();
});

// No retry button is pressed here. The categories have to appear after coming back from the
// search.
it('searches for the example term in the search bar, and retries if loading the categories fails', async () => {
  await sandbox.addFault({ path: '/api/medkit/category', status: 500 });
  openRoute('Pharmacy/PharmacyLanding');
  await screen.findByText('paracetamol');
  await pressFirst('Search products');
  await waitForRoute('Pharmacy/CatalogSearch', { searchTerm: 'paracetamol', fromSearch: true });
  await pressFirst('Back');
  await screen.findByRole('heading', { name: 'Everyday Remedies' });
});

// The second fault delays the request by 500 ms, so that Escape is pressed while it is still
// running. The basket must open regardless.
it('reorders a delivered order after an error, and stays open until the request has ended', async () => {
  await sandbox.addFault({ path: '/api/medicine/basket/reorder/', status: 500 });
  await sandbox.addFault({ path: '/api/medicine/account/orders', status: 500 });
  openRoute('Pharmacy/PharmacyLanding');
  await pressFirst('Reorder');
  await pressFirst('Yes, Continue');
  await screen.findByText('Failed to add to basket, please try again later.');
  await sandbox.addFault({ path: '/api/medicine/basket/reorder/', delay: 500 });
  await pressFirst('Yes, Continue');
  await userEvent.keyboard('{Escape}');
  await waitForRoute('Pharmacy/Basket');
  await screen.findAllByLabelText(/^Quantity of/);
  await screen.findByText('Transaction added to basket successfully');
});
