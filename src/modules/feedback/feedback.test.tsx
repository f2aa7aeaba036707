import { installFakeClock } from '@test/clock';
import { setFlags } from '@test/flags';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { sandbox } from '@test/sandbox';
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

type SampleAppointment = { requestid: string; pqeid: string; surveyinfo: { surveyid: string } };

let clock: ReturnType<typeof installFakeClock>;
let account: Awaited<ReturnType<typeof signIn>>;

beforeEach(async () => {
  account = await signIn();
});

function openWithFakeClock(routeName: string, params?: object) {
  clock = installFakeClock();
  openRoute(routeName, params);
}

/**
 * Presses an element. If several elements have this role and name, presses the last element, or the element at `index`.
 */
async function press(name: string | RegExp, role = 'button', index = -1) {
  const elements = await screen.findAllByRole(role, { name });
  await clock.user.click(elements.at(index) as HTMLElement);
}
const selectStars = (stars: number, ratingIndex = -1) => press(`${stars} stars`, 'radio', ratingIndex);
const tick = (name: string) => press(name, 'checkbox');
const enterText = async (value: string) => fireEvent.change(await screen.findByRole('textbox'), { target: { value } });
const waitForText = (text: string) => screen.findAllByText(text);

const getSavedSurvey = (surveyid: string) =>
  sandbox.get<{ response: object; responsedate: string }>(`/surveys/${surveyid}`);
const getSavedAnswers = async (surveyid: string) => (await getSavedSurvey(surveyid)).response;

/** Completes a consultation. Returns the id of its survey. */
async function createConsultationSurvey() {
  const { data } = await _get('/appointments', account.records.own);
  const { pqeid } = (data as { now: SampleAppointment }).now;
  const appointment = await sandbox.post<SampleAppointment>(`/appointments/${pqeid}`, { status: 'Complete' });
  return appointment.surveyinfo.surveyid;
}

async function getOrderSurveyId() {
  const orders = await OrdersService.getOrders();
  return orders.find(({ partnercode }) => partnercode === 'devudor')?.surveyinfo?.surveyid ?? '';
}

const getQueuedRoute = (source: 'PUSHNOTIF' | 'DYNAMICLINKS') => store.getState().Navigation.queue[source];

test('a notification or a link opens a pending survey, but no answered, expired or unknown one', async () => {
  const consultationSurveyId = await createConsultationSurvey();
  const orderSurveyId = await getOrderSurveyId();
  await notificationHandler({ data: { surveyid: consultationSurveyId, orderid: '1' } });
  expect(getQueuedRoute('PUSHNOTIF')).toMatchObject({
    name: 'Modal__ConfirmConsultDone',
    params: { source: 'PUSHNOTIF' },
  });
  await followLink(`https://example.com/?token=abc&surveyid=${orderSurveyId}`);
  expect(getQueuedRoute('DYNAMICLINKS')).toMatchObject({
    params: { __modifierKey: 'PharmacyOrderRating', surveyid: orderSurveyId },
  });

  const submitRating = (orderrating: number) =>
    submitSurveyData(orderSurveyId, { orderrating, orderimprove: [], orderopenfeedback: '' });
  await sandbox.addFault({ path: `/api/survey/${orderSurveyId}`, method: 'POST', status: 'lost' });
  await submitRating(4);
  await expect(submitRating(2)).rejects.toBeDefined();
  await sandbox.post(`/surveys/${consultationSurveyId}/expire`);
  for (const surveyid of [orderSurveyId, consultationSurveyId, 'unknown', '..']) {
    expect(await findSurveyPrompt(surveyid)).toBeUndefined();
  }
});

test('sends both ratings of an online consultation, and asks for no recommendation if the call was bad', async () => {
  const surveyid = await createConsultationSurvey();
  const promptRoute = await findSurveyPrompt(surveyid);
  openWithFakeClock('Tabbed');
  await goTo(promptRoute?.name ?? '', promptRoute?.params);
  await press('Yes, it is done');
  await selectStars(5, 0);
  await waitForRoute('Modal__StarRating');
  await selectStars(3);

  await waitForText('How would you describe your doctor?');
  expect(screen.queryByText('This is a required field')).toBeNull();
  await press('Submit');
  await waitForText('This is a required field');
  expect(await getSavedAnswers(surveyid)).toBeNull();
  await press('In Good Hands', 'radio');
  await enterText('Very kind');
  await press('Submit');
  await waitForRoute('Tabbed/Doctors');
  expect(await getSavedAnswers(surveyid)).toEqual({
    consultexperience: 5,
    callquality: 3,
    describedoctor: [4],
    consultopenfeedback: 'Very kind',
    consultimprove: [],
    consultimproveothers: '',
  });
  const { responsedate } = await getSavedSurvey(surveyid);
  await waitFor(() =>
    expect(store.getState().Feedback.allSurveys[surveyid]).toMatchObject({ status: 1, responsedate }),
  );
});

test('restores a rating that could not be sent, with the ticked options in their order', async () => {
  const surveyid = await getOrderSurveyId();
  const formParams = { formType: 'PharmacyOrderRating', surveyid };
  openWithFakeClock('Tabbed');
  await goTo('FormScreen', { ...formParams, ratings: [{ starRating: 2 }] });
  await tick('Other');
  await tick('Ensure all items are included in the order');
  await press('Submit');
  await waitForText('This is a required field');
  await enterText('Late');
  await sandbox.addFault({ path: `/api/survey/${surveyid}`, method: 'POST', status: 500 });
  await press('Submit');
  await waitForText('Sorry, there was an error with submitting your rating. Please try again.');
  await waitFor(() => expect(getOpenRouteNames()).not.toContain('FormScreen'));

  await goTo('FormScreen', formParams);
  expect(await screen.findByDisplayValue('Late')).toBeEnabled();
  await press('Submit');
  await waitForText('Rating submitted. Thank you for your feedback!');
  expect(await getSavedAnswers(surveyid)).toEqual({
    orderrating: 2,
    orderimprove: [4, 1],
    orderopenfeedback: 'Late',
  });
});

test('sends no suggestions with five stars, asks for a recommendation, and returns to the previous screen', async () => {
  const surveyid = await getOrderSurveyId();
  openWithFakeClock('FormScreen', { formType: 'PharmacyOrderRating', surveyid });
  await press('Submit');
  await waitForText('This is a required field');
  expect(screen.queryByRole('checkbox')).toBeNull();
  await selectStars(3);
  await tick('Other');
  await selectStars(5);
  await enterText('Quick');
  await press('Submit');
  await waitForRoute('Modal__RecommendationModal', { __modifierKey: 'VX/Recommendation', surveyid });
  expect(await getSavedAnswers(surveyid)).toEqual({ orderrating: 5, orderimprove: [], orderopenfeedback: 'Quick' });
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
])('sends the reason for a missed consultation: %s', async (reason, tickedOptions, answers) => {
  const surveyid = await createConsultationSurvey();
  openWithFakeClock('Modal__ConfirmConsultDone', { surveyid });
  await press('No');
  await press(reason, 'radio');
  await press('Submit');
  for (const option of tickedOptions) await tick(option);
  if (tickedOptions.length) await press('Submit');
  await waitForText('Response submitted. Thanks for the feedback!');
  await waitForRoute('Start');
  expect(await getSavedAnswers(surveyid)).toMatchObject({ notattend: [], consultincompleteimprove: [], ...answers });
});

test('cancels a booking request with the selected reason, but only after a confirmation', async () => {
  const patientRecord = account.records.daughters;
  const requestsResponse = await _get('/appointments/requests', patientRecord);
  const [{ requestid }] = requestsResponse.data as [SampleAppointment];
  openWithFakeClock('FormScreen', {
    formType: 'AppointmentCancellation',
    _eventType: 'pending',
    requestid,
    token: patientRecord.token,
  });
  await press('CANCEL Consultation');
  await waitForText('This is a required field');
  await press('Other', 'radio');
  await enterText('  ');
  await press('Fee is too expensive', 'radio');
  await press('CANCEL Consultation');
  await press('No');
  expect(await sandbox.getRequests('/api/appointments/cancel')).toEqual([]);

  await press('CANCEL Consultation');
  await press('Yes');
  await waitForText('Successfully cancelled the appointment');
  const deniedResponse = await _get('/appointments/denied', patientRecord);
  expect(deniedResponse.data).toMatchObject([{ reason: 'Fee is too expensive' }]);
});

test.each([
  ['medicine', true, 'Pharmacy/Transactions', { selectedTab: 'cancelled' }],
  ['medicine', false, 'Tabbed/Services', {}],
  ['diagnostics', true, 'Tabbed/Services', {}],
])('cancels a %s order (new pharmacy: %s), then opens %s', async (orderType, isNewPharmacy, nextRoute, nextParams) => {
  const isMedicine = orderType === 'medicine';
  const orders = await OrdersService.getOrders();
  const order = orders.find(({ partnercode, status }) =>
    isMedicine ? status === statusCodes.AWAITING_PAYMENT && partnercode === 'didazedizu2' : partnercode === 'variro',
  );
  const orderid = order?.orderid;
  openWithFakeClock('Tabbed');
  await goTo('FormScreen', {
    formType: isMedicine ? 'PharmacyCancellation' : 'LabCancellation',
    orderData: { orderid },
  });
  await press('Other', 'radio');
  await enterText('Moved away');
  setFlags({ app_vxpharmacyv35: isNewPharmacy });
  await press(isMedicine ? 'Cancel Order' : 'Cancel Booking');
  // The response to the cancellation gets lost, and the first request that checks the order fails.
  await sandbox.addFault({ method: 'POST', status: 'lost' });
  await sandbox.addFault({ path: `/api/medicine/account/orders/${orderid}`, status: 'drop' });
  await press('Yes');

  await waitForText('Your order has been successfully cancelled');
  await waitForRoute(nextRoute, nextParams);
  expect(getOpenRouteNames()).not.toContain('FormScreen');
  const updatedOrders = await OrdersService.getOrders();
  expect(updatedOrders.find((updatedOrder) => updatedOrder.orderid === orderid)).toMatchObject({
    status: statusCodes.CANCELLED,
    ...(isMedicine && { cancelreason: 'Moved away' }),
  });
});

test('closes only the form if a cancellation fails, not a screen above it, and restores the reason', async () => {
  const formParams = { formType: 'PharmacyCancellation', orderData: { orderid: '1' } };
  openWithFakeClock('FormScreen', formParams);
  await press('Other', 'radio');
  await enterText('Moved away');
  await sandbox.addFault({ path: '/api/medicine/account/cancel/1', delay: 500, status: 500 });
  await press('Cancel Order');
  await press('Yes');
  fireEvent.keyDown(document, { key: 'Escape' });
  expect(getOpenRouteNames()).toEqual(['Start', 'FormScreen']);
  act(() => navigationRef.navigate('Modal__InactiveDoctor'));
  await waitFor(() => expect(getOpenRouteNames()).toEqual(['Start', 'Modal__InactiveDoctor']));

  await goTo('FormScreen', formParams);
  expect(await screen.findByDisplayValue('Moved away')).toBeEnabled();
});
