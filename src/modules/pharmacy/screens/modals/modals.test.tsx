import { addProduct, fetchBasketLines } from '@test/basket';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

import { BasketService } from '@/modules/orders/basket/service';

beforeEach(() => signIn());

it('lists the unavailable items and opens the chat about the order', async () => {
  openRoute('Modal__PharmacistUnavailableItems', { orderid: '7', unavailableItems: ['Losartan', '', '  '] });
  expect((await screen.findAllByText(/^•/)).map((line) => line.textContent)).toEqual(['• Losartan']);
  await press('Reply to Message');
  await waitForRoute('Flow__Chat/OrderChatScreen', { orderid: '7' });
});

it('returns the response about a removal to the screen that opened the modal', async () => {
  const params = { product: { title: 'Losartan' }, productIndex: 2, responseKey: 'removal' };
  openRoute('Modal__PharmacyRemoveProductModal', { ...params, prevRoute: { name: 'Start' } });
  await press('No, Cancel');
  await waitForRoute('Start', { modalResponse: { removal: { response: false, productIndex: 2 } } });
});

it('removes all items of a section', async () => {
  await addProduct('paracetamol');
  await addProduct('ibuprofen');
  const { basket } = await BasketService.getBasket();
  openRoute('Modal__PharmacyEditNonPrescription', { basketItems: basket.nonprescription });
  await press('Remove this from My Order');
  await screen.findByText('All items in this section have been removed.');
  expect(await fetchBasketLines()).toEqual([]);
});
