import { addPrescription, addProduct, fetchBasketLines } from '@test/basket';
import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { BasketService } from '@/modules/orders/basket/service';

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const arrives = (search: string) =>
  act(async () => {
    await addProduct(search, 1, prescriptionID);
    await BasketService.getBasket();
  });

let prescriptionID: string;
beforeEach(async () => {
  prescriptionID = await addPrescription((await signIn()).records.own.token);
  await addProduct('losartan', 1, prescriptionID);
  await BasketService.getBasket();
});

async function open() {
  openRoute('Pharmacy/EditPrescriptionSection', { prescriptionID });
  await screen.findByText('Subtotal (1 item)');
}

it('follows the basket until something is changed, and never removes a line that it did not show', async () => {
  await open();
  await arrives('cetirizine');
  await screen.findByText('Subtotal (2 items)');
  expect(await button('Save to Basket')).toBeDisabled();
  await press(/^More .*Losartan/);
  await arrives('ibuprofen');
  await press(/^Less .*Cetirizine/);
  await press('Yes, Remove');
  await press('Save to Basket');
  await screen.findByText('Items successfully added to the prescription');
  await waitForRoute('Pharmacy/Basket');
  expect(await fetchBasketLines()).toEqual(['2 Losartan', '1 Ibuprofen']);
});

it('restores what was prescribed without the catalogue, and sends what is left after a partly failed save', async () => {
  await control.fault({ path: '/api/medkit/profile', status: 500, times: 2 });
  await open();
  await waitFor(async () => expect(await button('Restore Items')).toBeEnabled());
  await press('Restore Items');
  await press('Yes, Restore');
  await screen.findByText('Subtotal (3 items)');
  expect(screen.queryByText('Restore Items')).toBeNull();

  await control.fault({ path: '/api/medicine/basket/item/', method: 'PUT', status: 400 });
  await press('Save to Basket');
  await screen.findByText(/could not be saved/);
  await press('Save to Basket');
  await waitForRoute('Pharmacy/Basket');
  expect(await fetchBasketLines()).toEqual(['30 Losartan', '30 Amlodipine', '60 Metformin Tablet 500 mg']);
});

it('adds by its name what the catalogue does not have, also without the doctor’s lines', async () => {
  await control.fault({ path: '/api/medicine/account/prescriptionbreakdown/', status: 500 });
  await open();
  expect(await button('Restore Items')).toBeDisabled();
  await press('Add More');
  await userEvent.type(await screen.findByLabelText('Search from our catalog'), 'Salabat');
  await button(/^Salabat/);
  await press('Select');
  await press('View Items (2)');
  await screen.findByText(/Our pharmacists will update item prices/);
  await press('Save to Basket');
  await waitForRoute('Pharmacy/Basket');
  expect(await fetchBasketLines()).toEqual(['1 Losartan', '1 Salabat']);
});

it('asks about the prescription before all of its lines are saved away', async () => {
  await open();
  const takeOut = async () => {
    await press(/^Less .*Losartan/);
    await press('Yes, Remove');
    await press('Save to Basket');
    await screen.findByText('Are you sure you want to remove this prescription?');
  };
  await takeOut();
  await press('No, Cancel');
  await screen.findByText('Subtotal (1 item)');
  expect(await fetchBasketLines()).toEqual(['1 Losartan']);
  await takeOut();
  await press('Yes, Remove');
  await waitForRoute('Pharmacy/Basket');
  expect((await act(BasketService.getBasket)).basket.prescriptions).toEqual([]);
});

it('tells no subtotal while nothing in it has a price', async () => {
  await open();
  await arrives('Lunas Aspirin');
  await press(/^Less .*Losartan/);
  await press('Yes, Remove');
  await screen.findByText(/^₱--/);
});

it('goes back to the basket when the prescription has left it', async () => {
  await open();
  await press(/^More .*Losartan/);
  await act(() => BasketService.removePrescription(prescriptionID));
  await press('Save to Basket');
  await screen.findByText('This prescription is no longer in your basket.');
  await waitForRoute('Pharmacy/Basket');
});
