import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { setFlags } from '@test/flags';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { _get } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { statusCodes } from '@/modules/orders/constants';
import { OrdersService } from '@/modules/orders/OrdersService';
import { followLink } from '@/shell/links/followLink';
import { notificationHandler } from '@/shell/notifications/notificationHandler';

import { findSurveyPrompt } from './prompts';
import { submitSurveyData } from './service';

type Booked = { requestid: string; pqeid: string; surveyinfo: { surveyid: string } };

let clock: ReturnType<typeof installFakeClock>;
let account: Awaited<ReturnType<typeof signIn>>;

beforeEach(async () => {
  account = await signIn();
});

function open(name: string, params?: object) {
  clock = installFakeClock();
  openRoute(name, params);
}

async function press(name: string | RegExp, role = 'button', index = -1) {
  await clock.user.click((await screen.findAllByRole(role, { name })).at(index) as HTMLElement);
}
const stars = (count: number, row = -1) => press(`${count} stars`, 'radio', row);
const tick = (name: string) => press(name, 'checkbox');
const write = async (value: string) => fireEvent.change(await screen.findByRole('textbox'), { target: { value } });
const surveyOf = (surveyid: string) => control.get<{ response: object; responsedate: string }>(`/surveys/${surveyid}`);
const answerOf = async (surveyid: string) => (await surveyOf(surveyid)).response;
const sees = (text: string) => screen.findAllByText(text);

async function finishedVisit() {
  const { data } = await _get('/appointments', account.records.own);
  const { pqeid } = (data as { now: Booked }).now;
  return (await control.post<Booked>(`/appointments/${pqeid}`, { status: 'Complete' })).surveyinfo.surveyid;
}

async function deliveredOrder() {
  const orders = await OrdersService.getOrders();
  return orders.find(({ partnercode }) => partnercode === 'devudor')?.surveyinfo?.surveyid ?? '';
}

const queued = (source: 'PUSHNOTIF' | 'DYNAMICLINKS') => store.getState().Navigation.queue[source];

test('a notification and a link prompt for a pending survey, and for no other', async () => {
  const [visit, order] = [await finishedVisit(), await deliveredOrder()];
  await notificationHandler({ data: { surveyid: visit, orderid: '1' } });
  expect(queued('PUSHNOTIF')).toMatchObject({ name: 'Modal__ConfirmConsultDone', params: { source: 'PUSHNOTIF' } });
  await followLink(`https://example.com/?token=abc&surveyid=${order}`);
  expect(queued('DYNAMICLINKS')).toMatchObject({ params: { __modifierKey: 'PharmacyOrderRating', surveyid: order } });

  const send = (orderrating: number) =>
    submitSurveyData(order, { orderrating, orderimprove: [], orderopenfeedback: '' });
  await control.fault({ path: `/api/survey/${order}`, method: 'POST', status: 'lost' });
  await send(4);
  await expect(send(2)).rejects.toBeDefined();
  await control.post(`/surveys/${visit}/expire`);
  for (const surveyid of [order, visit, 'unknown', '..']) expect(await findSurveyPrompt(surveyid)).toBeUndefined();
});

test('an online consultation takes both rows and a compliment; a bad line brings no recommendation', async () => {
  const surveyid = await finishedVisit();
  const prompt = await findSurveyPrompt(surveyid);
  open('Tabbed');
  await goTo(prompt?.name ?? '', prompt?.params);
  await press('Yes, it is done');
  await stars(5, 0);
  await waitForRoute('Modal__StarRating');
  await stars(3);

  await sees('How would you describe your doctor?');
  expect(screen.queryByText('This is a required field')).toBeNull();
  await press('Submit');
  await sees('This is a required field');
  expect(await answerOf(surveyid)).toBeNull();
  await press('In Good Hands', 'radio');
  await write('Very kind');
  await press('Submit');
  await waitForRoute('Tabbed/Doctors');
  expect(await answerOf(surveyid)).toEqual({
    consultexperience: 5,
    callquality: 3,
    describedoctor: [4],
    consultopenfeedback: 'Very kind',
    consultimprove: [],
    consultimproveothers: '',
  });
  const { responsedate } = await surveyOf(surveyid);
  await waitFor(() =>
    expect(store.getState().Feedback.allSurveys[surveyid]).toMatchObject({ status: 1, responsedate }),
  );
});

test('a rating that failed comes back from its draft, with its ticks in their order', async () => {
  const surveyid = await deliveredOrder();
  const form = { formType: 'PharmacyOrderRating', surveyid };
  open('Tabbed');
  await goTo('FormScreen', { ...form, ratings: [{ starRating: 2 }] });
  await tick('Other');
  await tick('Ensure all items are included in the order');
  await press('Submit');
  await sees('This is a required field');
  await write('Late');
  await control.fault({ path: `/api/survey/${surveyid}`, method: 'POST', status: 500 });
  await press('Submit');
  await sees('Sorry, there was an error with submitting your rating. Please try again.');
  await waitFor(() => expect(openRouteNames()).not.toContain('FormScreen'));

  await goTo('FormScreen', form);
  expect(await screen.findByDisplayValue('Late')).toBeEnabled();
  await press('Submit');
  await sees('Rating submitted. Thank you for your feedback!');
  expect(await answerOf(surveyid)).toEqual({ orderrating: 2, orderimprove: [4, 1], orderopenfeedback: 'Late' });
});

test('five stars send the praise alone, ask for a recommendation, and lead back to the screen beneath', async () => {
  const surveyid = await deliveredOrder();
  open('FormScreen', { formType: 'PharmacyOrderRating', surveyid });
  await press('Submit');
  await sees('This is a required field');
  expect(screen.queryByRole('checkbox')).toBeNull();
  await stars(3);
  await tick('Other');
  await stars(5);
  await write('Quick');
  await press('Submit');
  await waitForRoute('Modal__RecommendationModal', { __modifierKey: 'VX/Recommendation', surveyid });
  expect(await answerOf(surveyid)).toEqual({ orderrating: 5, orderimprove: [], orderopenfeedback: 'Quick' });
  await press('Close this');
  await waitForRoute('Start');
});

test.each([
  ['Consultation got rescheduled', [], { consultationincompletereason: 3 }],
  [
    'Doctor did not show up',
    ['Avoid last-minute cancellations', 'Doctors should reply to our messages'],
    { consultationincompletereason: 1, consultincompleteimprove: [2, 1] },
  ],
  ['I was not able to attend', ['I was busy'], { consultationincompletereason: 2, notattend: [1] }],
])('a missed consultation: %s', async (reason, ticks, answer) => {
  const surveyid = await finishedVisit();
  open('Modal__ConfirmConsultDone', { surveyid });
  await press('No');
  await press(reason, 'radio');
  await press('Submit');
  for (const name of ticks) await tick(name);
  if (ticks.length) await press('Submit');
  await sees('Response submitted. Thanks for the feedback!');
  await waitForRoute('Start');
  expect(await answerOf(surveyid)).toMatchObject({ notattend: [], consultincompleteimprove: [], ...answer });
});

test('a request is cancelled with the chosen reason, after a yes', async () => {
  const record = account.records.daughters;
  const [{ requestid }] = (await _get('/appointments/requests', record)).data as [Booked];
  open('FormScreen', { formType: 'AppointmentCancellation', _eventType: 'pending', requestid, token: record.token });
  await press('CANCEL Consultation');
  await sees('This is a required field');
  await press('Other', 'radio');
  await write('  ');
  await press('Fee is too expensive', 'radio');
  await press('CANCEL Consultation');
  await press('No');
  expect(await control.calls('/api/appointments/cancel')).toEqual([]);

  await press('CANCEL Consultation');
  await press('Yes');
  await sees('Successfully cancelled the appointment');
  expect((await _get('/appointments/denied', record)).data).toMatchObject([{ reason: 'Fee is too expensive' }]);
});

test.each([
  ['medicine', true, 'Pharmacy/Transactions', { selectedTab: 'cancelled' }],
  ['medicine', false, 'Tabbed/Services', {}],
  ['diagnostics', true, 'Tabbed/Services', {}],
])('a %s order is cancelled (new pharmacy: %s) and leads to %s', async (kind, isNew, destination, params) => {
  const isMedicine = kind === 'medicine';
  const { orderid } =
    (await OrdersService.getOrders()).find(({ partnercode, status }) =>
      isMedicine ? status === statusCodes.AWAITING_PAYMENT && partnercode === 'didazedizu2' : partnercode === 'variro',
    ) ?? {};
  open('Tabbed');
  await goTo('FormScreen', {
    formType: isMedicine ? 'PharmacyCancellation' : 'LabCancellation',
    orderData: { orderid },
  });
  await press('Other', 'radio');
  await write('Moved away');
  setFlags({ app_vxpharmacyv35: isNew });
  await press(isMedicine ? 'Cancel Order' : 'Cancel Booking');
  // A short cut of the line takes the answer, and the first look for it.
  await control.fault({ method: 'POST', status: 'lost' });
  await control.fault({ path: `/api/medicine/account/orders/${orderid}`, status: 'drop' });
  await press('Yes');

  await sees('Your order has been successfully cancelled');
  await waitForRoute(destination, params);
  expect(openRouteNames()).not.toContain('FormScreen');
  expect((await OrdersService.getOrders()).find((order) => order.orderid === orderid)).toMatchObject({
    status: statusCodes.CANCELLED,
    ...(isMedicine && { cancelreason: 'Moved away' }),
  });
});

test('a cancellation that fails closes its own form, no screen that has opened since, and keeps the reason', async () => {
  const form = { formType: 'PharmacyCancellation', orderData: { orderid: '1' } };
  open('FormScreen', form);
  await press('Other', 'radio');
  await write('Moved away');
  await control.fault({ path: '/api/medicine/account/cancel/1', delay: 500, status: 500 });
  await press('Cancel Order');
  await press('Yes');
  fireEvent.keyDown(document, { key: 'Escape' });
  expect(openRouteNames()).toEqual(['Start', 'FormScreen']);
  act(() => navigationRef.navigate('Modal__InactiveDoctor'));
  await waitFor(() => expect(openRouteNames()).toEqual(['Start', 'Modal__InactiveDoctor']));

  await goTo('FormScreen', form);
  expect(await screen.findByDisplayValue('Moved away')).toBeEnabled();
});
