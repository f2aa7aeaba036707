import { addPrescription, addProduct, fetchBasketLines } from '@test/basket';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';

import { BasketService } from '@/modules/orders/basket/service';

import { moveItemsToPrescription } from './moveItems';

it.each([
  ['the same prescription', { previousQuantity: 0, isOtherPrescription: false }, [2]],
  ['a prescription that already contained it', { previousQuantity: 30, isOtherPrescription: false }, [32]],
  ['another prescription', { previousQuantity: 30, isOtherPrescription: true }, [30, 2]],
])(
  'orders an item once if its move is repeated into %s',
  async (_target, { previousQuantity, isOtherPrescription }, expectedQuantities) => {
    const { token } = (await signIn()).records.own;
    const prescriptionID = await addPrescription(token);
    if (previousQuantity) await addProduct('losartan', previousQuantity, prescriptionID);
    await addProduct('losartan', 2);
    const { basket } = await BasketService.getBasket();
    const itemIDs = basket.nonprescription.map(({ itemid = '' }) => itemid);

    await sandbox.addFault({ path: '/api/medicine/basket/item/', method: 'DELETE', status: 400 });
    expect(await moveItemsToPrescription(prescriptionID, itemIDs)).toBe(1);
    const targetID = isOtherPrescription ? await addPrescription(token) : prescriptionID;
    expect(await moveItemsToPrescription(targetID, itemIDs)).toBe(0);
    const quantities = (await fetchBasketLines()).map((line) => Number.parseInt(line, 10));
    expect(quantities).toEqual(expectedQuantities);
  },
);
