import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { choose, press, tick } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { updateStoredAccount } from '@/modules/accounts/details';
import { PhilippineCitiesAndMunicipalities as cities } from '@/modules/selectors/cities/cities';

const getCurrentParams = () =>
  ({ ...navigationRef.getCurrentRoute()?.params }) as { formType: string; orderid: string };

async function fillField(name: string | RegExp, value: string) {
  const field = await screen.findByRole('textbox', { name });
  fireEvent.change(field, { target: { value } });
  fireEvent.blur(field);
}

/** Sets the result of the city selector or of the map without opening it. */
function setSelectorResult(fieldName: string, value: unknown) {
  const result = { targetData: 'data', fieldName, __selectorSource: 'Flow__Selectors/ItemSelector', value: [value] };
  act(() => navigationRef.setParams({ [`${getCurrentParams().formType}--form`]: result } as never));
}

function selectCity(name: string) {
  const selectedCity = cities.find((city) => city.name === name);
  setSelectorResult('city', selectedCity);
}

async function openDeliveryDetails(params?: object) {
  await goTo('FormScreen', { formType: 'MedicineOrders', item: 'Paracetamol', quantity: '10', ...params });
  await press('Continue');
  await screen.findByText('Discounts (Optional)');
  await press('Continue');
  await screen.findByPlaceholderText('Delivery Address');
}

/** Opens the last page of the form for a laboratory visit at home. */
async function openHomeServiceContacts(firstname: string) {
  await goTo('FormScreen', { formType: 'Services__HomeService', testid: ['test1'] });
  await fillField('First Name', firstname);
  await fillField('Last Name', 'Cruz');
  await press(/Date of Birth/);
  await press('Set Date');
  await choose('Female');
  await press('Continue');
  await screen.findByRole('textbox', { name: /^Contact/ });
}

/** Sends the order and returns it as the back end has stored it. */
async function sendOrder(submitButton: string, route: string) {
  await press(submitButton);
  await waitForRoute(route, { __fromSuccessfulOrder: true });
  return sandbox.post<object>(`/orders/${getCurrentParams().orderid}/next`);
}

it('suggests the last contact details of each form, and a new mobile number of the account', async () => {
  await signIn({ firstname: 'Liza', lastname: 'Reyes', mobilenumber: '+639175550111' });
  openRoute('Start');

  await openDeliveryDetails();
  await fillField(/^House/, '46 Timog Avenue');
  selectCity('Quezon City');
  setSelectorResult('googlemaplink', {
    address: 'Timog',
    city: 'QC',
    coordinates: { latitude: 14.63, longitude: 121.03 },
  });
  const ownContact = {
    firstname: 'Liza',
    lastname: 'Reyes',
    address: { street: '46 Timog Avenue', city: expect.stringContaining('Quezon City') },
    googlemaplink: expect.stringContaining('14.63'),
  };
  const order = await sendOrder('Finish Order', 'Pharmacy/OrderScreen');
  expect(order).toMatchObject({ ...ownContact, mobilenumber: '+639175550111' });

  await openHomeServiceContacts('Lola');
  await fillField(/^Mobile No/, '9175550122');
  await fillField(/^House/, '8 Taft Avenue');
  selectCity('City Of Manila');
  await press('Select Date');
  await choose('8AM - 10AM');
  await press('Confirm Date');
  await press('Continue');
  await tick();
  expect(await sendOrder('Finish Booking', 'Flow__MedicineOrders/OrderDetails_HomeServiceLabs')).toMatchObject({
    firstname: 'Lola',
    mobilenumber: '+639175550122',
    address: { street: '8 Taft Avenue', city: expect.stringContaining('Manila') },
  });

  act(() => updateStoredAccount({ mobilenumber: '+639175550133' }));
  await openDeliveryDetails();
  const nextOrder = await sendOrder('Finish Order', 'Pharmacy/OrderScreen');
  expect(nextOrder).toMatchObject({ ...ownContact, mobilenumber: '+639175550133' });

  // The form for home visits still has the contact person and the number of the last visit.
  await openHomeServiceContacts('Mia');
  expect(screen.getByRole('textbox', { name: /^Contact/ })).toHaveValue('Lola Cruz');
  expect(screen.getByRole('textbox', { name: /^Mobile No/ })).toHaveValue('9175550122');
});

it('keeps separate contact details for a child and for her mother', async () => {
  const { records } = await signIn({ firstname: 'Liza', lastname: 'Reyes' });
  openRoute('Start');
  const getContactField = () => screen.getByRole('textbox', { name: /^Contact/ });
  const openOrderFor = async (patient: 'own' | 'daughters') => {
    const { token } = records[patient];
    const file = await sandbox.post<object>(`/records/${token}/files`, { kind: 'prescription' });
    await openDeliveryDetails({ prescriptionDetails: { ...file, token } });
  };
  await openOrderFor('daughters');
  await fillField(/^Contact/, 'Lourdes Cruz');
  await waitFor(() => expect(JSON.stringify(store.getState().Form.lastForm)).toContain('Lourdes'), { timeout: 3000 });
  await openOrderFor('own');
  expect(getContactField()).toHaveValue('Liza Reyes');
  await openOrderFor('daughters');
  expect(getContactField()).toHaveValue('Lourdes Cruz');
});
