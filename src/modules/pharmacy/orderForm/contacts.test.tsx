import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { choose, press, tick } from '@test/press';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { updateStoredAccount } from '@/modules/accounts/details';
import { PhilippineCitiesAndMunicipalities as cities } from '@/modules/selectors/cities/cities';

const shownParams = () => ({ ...navigationRef.getCurrentRoute()?.params }) as { formType: string; orderid: string };

async function fill(name: string | RegExp, value: string) {
  const field = await screen.findByRole('textbox', { name });
  fireEvent.change(field, { target: { value } });
  fireEvent.blur(field);
}

/** Answers in place of the long list of cities, and of the map. */
function answer(fieldName: string, value: unknown) {
  const given = { targetData: 'data', fieldName, __selectorSource: 'Flow__Selectors/ItemSelector', value: [value] };
  act(() => navigationRef.setParams({ [`${shownParams().formType}--form`]: given } as never));
}
const answerCity = (name: string) =>
  answer(
    'city',
    cities.find((city) => city.name === name),
  );

async function toDeliveryDetails(more?: object) {
  await goTo('FormScreen', { formType: 'MedicineOrders', item: 'Paracetamol', quantity: '10', ...more });
  await press('Continue');
  await screen.findByText('Discounts (Optional)');
  await press('Continue');
  await screen.findByPlaceholderText('Delivery Address');
}

async function toTestsAtHomeOf(firstname: string) {
  await goTo('FormScreen', { formType: 'Services__HomeService', testid: ['test1'] });
  await fill('First Name', firstname);
  await fill('Last Name', 'Cruz');
  await press(/Date of Birth/);
  await press('Set Date');
  await choose('Female');
  await press('Continue');
  await screen.findByRole('textbox', { name: /^Contact/ });
}

/** Sends the order, and gives it as the back end has it. */
async function sentBy(button: string, route: string) {
  await press(button);
  await waitForRoute(route, { __fromSuccessfulOrder: true });
  return control.post<object>(`/orders/${shownParams().orderid}/next`);
}

it('orders for oneself as before, after tests for somebody else elsewhere and with a new number', async () => {
  await signIn({ firstname: 'Liza', lastname: 'Reyes', mobilenumber: '+639175550111' });
  openRoute('Start');

  await toDeliveryDetails();
  await fill(/^House/, '46 Timog Avenue');
  answerCity('Quezon City');
  answer('googlemaplink', { address: 'Timog', city: 'QC', coordinates: { latitude: 14.63, longitude: 121.03 } });
  const own = {
    firstname: 'Liza',
    lastname: 'Reyes',
    address: { street: '46 Timog Avenue', city: expect.stringContaining('Quezon City') },
    googlemaplink: expect.stringContaining('14.63'),
  };
  const order = await sentBy('Finish Order', 'Pharmacy/OrderScreen');
  expect(order).toMatchObject({ ...own, mobilenumber: '+639175550111' });

  await toTestsAtHomeOf('Lola');
  await fill(/^Mobile No/, '9175550122');
  await fill(/^House/, '8 Taft Avenue');
  answerCity('City Of Manila');
  await press('Select Date');
  await choose('8AM - 10AM');
  await press('Confirm Date');
  await press('Continue');
  await tick();
  expect(await sentBy('Finish Booking', 'Flow__MedicineOrders/OrderDetails_HomeServiceLabs')).toMatchObject({
    firstname: 'Lola',
    mobilenumber: '+639175550122',
    address: { street: '8 Taft Avenue', city: expect.stringContaining('Manila') },
  });

  act(() => updateStoredAccount({ mobilenumber: '+639175550133' }));
  await toDeliveryDetails();
  const next = await sentBy('Finish Order', 'Pharmacy/OrderScreen');
  expect(next).toMatchObject({ ...own, mobilenumber: '+639175550133' });

  // The number of the last tests goes with its name.
  await toTestsAtHomeOf('Mia');
  expect(screen.getByRole('textbox', { name: /^Contact/ })).toHaveValue('Lola Cruz');
  expect(screen.getByRole('textbox', { name: /^Mobile No/ })).toHaveValue('9175550122');
});

it('keeps what was answered for a child apart from her mother’s own orders', async () => {
  const { records } = await signIn({ firstname: 'Liza', lastname: 'Reyes' });
  openRoute('Start');
  const contact = () => screen.getByRole('textbox', { name: /^Contact/ });
  const toOrderFor = async (whose: 'own' | 'daughters') => {
    const { token } = records[whose];
    const file = await control.post<object>(`/records/${token}/files`, { kind: 'prescription' });
    await toDeliveryDetails({ prescriptionDetails: { ...file, token } });
  };
  await toOrderFor('daughters');
  await fill(/^Contact/, 'Lourdes Cruz');
  await waitFor(() => expect(JSON.stringify(store.getState().Form.lastForm)).toContain('Lourdes'), { timeout: 3000 });
  await toOrderFor('own');
  expect(contact()).toHaveValue('Liza Reyes');
  await toOrderFor('daughters');
  expect(contact()).toHaveValue('Lourdes Cruz');
});
