import { addPrescription, addProduct, fetchBasketLines } from '@test/basket';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { BasketService } from '@/modules/orders/basket/service';

const findButton = (name: string | RegExp) => screen.findByRole('button', { name });
/** Adds a product while the screen is open, like another phone. */
const addOnAnotherPhone = (search: string) =>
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

async function openEditScreen() {
  openRoute('Pharmacy/EditPrescriptionSection', { prescriptionID });
  await screen.findByText('Subtotal (1 item)');
}

it('shows new items of the basket until the patient edits, and never removes an item that it has not shown', async () => {
  await openEditScreen();
  await addOnAnotherPhone('cetirizine');
  await screen.findByText('Subtotal (2 items)');
  expect(await findButton('Save to Basket')).toBeDisabled();
  await press(/^More .*Losartan/);
  await addOnAnotherPhone('ibuprofen');
  await press(/^Less .*Cetirizine/);
  await press('Yes, Remove');
  await press('Save to Basket');
  await screen.findByText('Items successfully added to the prescription');
  await waitForRoute('Pharmacy/Basket');
  expect(await fetchBasketLines()).toEqual(['2 Losartan', '1 Ibuprofen']);
});

it('restores prescribed items even if the catalogue fails, and after a partly failed save sends only the rest', async () => {
  await sandbox.addFault({ path: '/api/medkit/profile', status: 500, times: 2 });
  await openEditScreen();
  await waitFor(async () => expect(await findButton('Restore Items')).toBeEnabled());
  await press('Restore Items');
  await press('Yes, Restore');
  await screen.findByText('Subtotal (3 items)');
  expect(screen.queryByText('Restore Items')).toBeNull();

  await sandbox.addFault({ path: '/api/medicine/basket/item/', method: 'PUT', status: 400 });
  await press('Save to Basket');
  await screen.findByText(/could not be saved/);
  await press('Save to Basket');
  await waitForRoute('Pharmacy/Basket');
  expect(await fetchBasketLines()).toEqual(['30 Losartan', '30 Amlodipine', '60 Metformin Tablet 500 mg']);
});

it('adds a medicine that is not in the catalogue by its name, even if the prescribed items fail to load', async () => {
  await sandbox.addFault({ path: '/api/medicine/account/prescriptionbreakdown/', status: 500 });
  await openEditScreen();
  expect(await findButton('Restore Items')).toBeDisabled();
  await press('Add More');
  await userEvent.type(await screen.findByLabelText('Search from our catalog'), 'Salabat');
  await findButton(/^Salabat/);
  await press('Select');
  await press('View Items (2)');
  await screen.findByText(/Our pharmacists will update item prices/);
  await press('Save to Basket');
  await waitForRoute('Pharmacy/Basket');
  expect(await fetchBasketLines()).toEqual(['1 Losartan', '1 Salabat']);
});

it('asks whether to remove the prescription if the patient saves without any items', async () => {
  await openEditScreen();
  const removeItemAndSave = async () => {
    await press(/^Less .*Losartan/);
    await press('Yes, Remove');
    await press('Save to Basket');
    await screen.findByText('Are you sure you want to remove this prescription?');
  };
  await removeItemAndSave();
  await press('No, Cancel');
  await screen.findByText('Subtotal (1 item)');
  expect(await fetchBasketLines()).toEqual(['1 Losartan']);
  await removeItemAndSave();
  await press('Yes, Remove');
  await waitForRoute('Pharmacy/Basket');
  expect((await act(BasketService.getBasket)).basket.prescriptions).toEqual([]);
});

it('shows no subtotal if no item has a price', async () => {
  await openEditScreen();
  await addOnAnotherPhone('Lunas Aspirin');
  await press(/^Less .*Losartan/);
  await press('Yes, Remove');
  await screen.findByText(/^₱--/);
});

it('returns to the basket if the prescription was removed from it meanwhile', async () => {
  await openEditScreen();
  await press(/^More .*Losartan/);
  await act(() => BasketService.removePrescription(prescriptionID));
  await press('Save to Basket');
  await screen.findByText('This prescription is no longer in your basket.');
  await waitForRoute('Pharmacy/Basket');
});
