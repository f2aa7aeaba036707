import { addProduct, fetchBasketLines } from '@test/basket';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

import { BasketService } from '@/modules/orders/basket/service';

beforeEach(() => signIn());

it('lists what is unavailable and leads to the order’s chat', async () => {
  openRoute('Modal__PharmacistUnavailableItems', { orderid: '7', unavailableItems: ['Losartan', '', '  '] });
  expect((await screen.findAllByText(/^•/)).map((line) => line.textContent)).toEqual(['• Losartan']);
  await press('Reply to Message');
  await waitForRoute('Flow__Chat/OrderChatScreen', { orderid: '7' });
});

it('answers the screen that asked about a removal', async () => {
  const question = { product: { title: 'Losartan' }, productIndex: 2, responseKey: 'asked' };
  openRoute('Modal__PharmacyRemoveProductModal', { ...question, prevRoute: { name: 'Start' } });
  await press('No, Cancel');
  await waitForRoute('Start', { modalResponse: { asked: { response: false, productIndex: 2 } } });
});

it('removes a group of lines', async () => {
  await addProduct('paracetamol');
  await addProduct('ibuprofen');
  const { basket } = await BasketService.getBasket();
  openRoute('Modal__PharmacyEditNonPrescription', { basketItems: basket.nonprescription });
  await press('Remove this from My Order');
  await screen.findByText('All items in this section have been removed.');
  expect(await fetchBasketLines()).toEqual([]);
});
