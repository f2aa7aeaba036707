import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { setWindowWidth } from '@test/windowWidth';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';

const press = async (name: string) =>
  userEvent.click((await screen.findAllByRole('button', { name }))[0] as HTMLElement);

beforeEach(async () => {
  setWindowWidth(360);
  store.dispatch({ type: 'system/reset' });
  await signIn();
});

it('searches for the term on show, and asks again for categories that did not come', async () => {
  await control.fault({ path: '/api/medkit/category', status: 500 });
  openRoute('Pharmacy/PharmacyLanding');
  await screen.findByText('paracetamol');
  await press('Search products');
  await waitForRoute('Pharmacy/CatalogSearch', { searchTerm: 'paracetamol', fromSearch: true });
  await press('Back');
  await screen.findByRole('heading', { name: 'Everyday Remedies' });
});

it('puts a delivered order into the basket again, at the second try, which nobody can leave half-way', async () => {
  await control.fault({ path: '/api/medicine/basket/reorder/', status: 500 });
  await control.fault({ path: '/api/medicine/account/orders', status: 500 });
  openRoute('Pharmacy/PharmacyLanding');
  await press('Reorder');
  await press('Yes, Continue');
  await screen.findByText('Failed to add to basket, please try again later.');
  await control.fault({ path: '/api/medicine/basket/reorder/', delay: 500 });
  await press('Yes, Continue');
  await userEvent.keyboard('{Escape}');
  await waitForRoute('Pharmacy/Basket');
  await screen.findAllByLabelText(/^Quantity of/);
  await screen.findByText('Transaction added to basket successfully');
});
