import { addPrescription, addProduct, fetchBasketLines } from '@test/basket';
import { control } from '@test/control';
import { signIn } from '@test/signIn';

import { BasketService } from '@/modules/orders/basket/service';

import { moveItemsToPrescription } from './moveItems';

it.each([
  ['the same prescription', 0, false, [2]],
  ['one that had the product already', 30, false, [32]],
  ['another prescription', 30, true, [30, 2]],
])('orders a line once when its move into %s is tried again', async (_, before, isOther, quantities) => {
  const { token } = (await signIn()).records.own;
  const first = await addPrescription(token);
  if (before) await addProduct('losartan', before, first);
  await addProduct('losartan', 2);
  const ids = (await BasketService.getBasket()).basket.nonprescription.map(({ itemid = '' }) => itemid);

  await control.fault({ path: '/api/medicine/basket/item/', method: 'DELETE', status: 400 });
  expect(await moveItemsToPrescription(first, ids)).toBe(1);
  expect(await moveItemsToPrescription(isOther ? await addPrescription(token) : first, ids)).toBe(0);
  expect((await fetchBasketLines()).map((line) => Number.parseInt(line, 10))).toEqual(quantities);
});
