import { installFakeClock } from '@test/clock';
import { setFlags } from '@test/flags';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { choose, press, tick } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { setWindowWidth } from '@test/windowWidth';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { UploadFile } from '@/modules/files/cloud/UploadFile';
import { Form } from '@/modules/forms/slice';
import { fetchPartners } from '@/modules/orders/partners/service';
import { DoctorPatientsList } from '@/modules/queueTokens/doctorPatientsListSlice';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { PhilippineCitiesAndMunicipalities } from '@/modules/selectors/cities/cities';

const submitError = 'Unable to submit form. Please try again later.';
const termsRoute = 'Flow__TermsAndConditions/TermsAndConditions';
const expressRoute = 'services/hpexpress/index';

/** A new lab request from a doctor. */
let labRequest: { token: string; uploadid: string };

beforeEach(async () => {
  setWindowWidth(360);
  const { token } = (await signIn()).records.daughters;
  await verifyAndGetTokenDetailsBatched(store.getState().Account.details.validTokenObjects);
  const { uploadid } = await sandbox.post<typeof labRequest>(`/records/${token}/files`, { kind: 'labRequest' });
  labRequest = { token, uploadid };
  await sandbox.delete('/calls');
});

const fillIn = async (name: string | RegExp, value: string) =>
  fireEvent.change(await screen.findByRole('textbox', { name }), { target: { value } });
const countCalls = async (path: string) => (await sandbox.getRequests(`/api${path}`)).length;
const failOnce = (path: string, fault: object = { status: 500 }) => sandbox.addFault({ path: `/api${path}`, ...fault });
const rejection = { status: 200, body: { result: -1 } };
const findCity = (name: string) => PhilippineCitiesAndMunicipalities.find((city) => city.name.includes(name));

async function setBlockedToday(partnerCode: string, isBlocked: boolean) {
  await sandbox[isBlocked ? 'post' : 'delete'](`/partners/${partnerCode}/blocked`);
  await act(() => fetchPartners());
}

async function selectToday(fieldName: RegExp) {
  await press(fieldName);
  await press('Set Date');
}

/** Keeps the date that the calendar suggests. */
async function selectTime(fieldName: string, timeBlock: string) {
  await press(fieldName);
  await choose(timeBlock);
  await press('Confirm Date');
}

async function selectCity(fieldName: string | RegExp, cityName: string) {
  await press(fieldName);
  await fillIn(/search/i, cityName);
  await choose(new RegExp(cityName));
  await press('Select');
}

const threeDaysInMs = 3 * 86_400_000;

/** Presses the button three days later, when the selected date has passed. */
async function pressAfterSelectedDate(buttonName: string) {
  const { now } = Date;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + threeDaysInMs);
  await press(buttonName);
  await screen.findByText(/^Your preferred date has passed/);
  clock.mockRestore();
}

/** Waits until the app shows the placed order, and returns the order from the sandbox. */
async function getPlacedOrder(routeName: string) {
  await waitForRoute(`Flow__MedicineOrders/${routeName}`, { __fromSuccessfulOrder: true });
  const { orderid } = (navigationRef.getCurrentRoute()?.params ?? {}) as { orderid: string };
  return sandbox.post<object>(`/orders/${orderid}/next`);
}

describe('the form for a home visit', () => {
  const openForm = (params: object) => openRoute('FormScreen', { formType: 'Services__HomeService', ...params });

  test('places the order after all errors are corrected', async () => {
    store.dispatch(Form.updateLastForm({ Services__HomeService: { __version: 2, city: findCity('Baguio') } }));
    await failOnce('/homeservicelabs/catalog');
    openForm({ testid: ['test1', 'unknown'], prescriptionDetails: labRequest });
    await press('Retry');
    await screen.findByText('Complete Blood Count (CBC)');
    await fillIn('First Name', 'Mia');
    await fillIn('Last Name', 'Dela Cruz');
    await selectToday(/Date of Birth/);
    await choose('Male');
    await press('Add more patients');
    await press('Continue');
    await press('Remove patient 2');
    await press('Continue');

    // The city from the draft is outside the area in which home visits are possible.
    await press('OK');
    await screen.findByText(/Unserviceable area/);
    await fillIn(/^Mobile No/, '9175550123');
    await fillIn(/^House/, '14 Sampaguita Street');
    await selectTime('Select Date', '8AM - 10AM');
    await press('Continue');
    await selectCity(/Baguio/, 'Caloocan');
    await press('Continue');

    await screen.findByText('Transportation Fee');
    await press('Finish Booking');
    await tick();
    await setBlockedToday('vxhomeservicelabs', true);
    await press('Finish Booking');
    await screen.findByText("Sorry, we're currently unavailable right now.");
    await press('OK');
    await setBlockedToday('vxhomeservicelabs', false);
    await pressAfterSelectedDate('Finish Booking');
    await selectTime('Select Date', '8AM - 10AM');
    await press('Continue');
    expect(await countCalls('/homeservicelabs/account/orders')).toBe(0);

    await failOnce('/homeservicelabs/account/orders', rejection);
    await press('Finish Booking');
    await screen.findByText(submitError);
    await userEvent.dblClick(screen.getByRole('button', { name: 'Finish Booking' }));
    expect(await getPlacedOrder('OrderDetails_HomeServiceLabs')).toMatchObject({
      lastname: 'Dela Cruz',
      mobilenumber: '+639175550123',
      timeslotdesc: '8AM - 10AM',
      address: { city: 'City Of Caloocan, National Capital Region (NCR)' },
      orderData: [{ gender: 0, prescriptions: [labRequest], orderData: [{ testId: 'test1' }, { testId: '1234' }] }],
    });
    expect(await countCalls('/homeservicelabs/account/orders')).toBe(2);
  });

  test('opens the right instructions for a walk-in, and skips them if the patient has seen them', async () => {
    setFlags({ app_vxhpexpress: false });
    async function continueToWalkIn(prescriptionDetails?: object) {
      await goTo('FormScreen', {
        formType: 'Services__HomeService',
        specialEntryPoints: ['hp_generic'],
        prescriptionDetails,
      });
      await choose('Branch Walk-in');
      await press('Continue to Generate Reference Code');
    }
    openRoute('Start');
    await continueToWalkIn();
    await waitForRoute('Modal__GenericInstructionModal', { __modifierKey: 'HP/ThreeStep' });
    await continueToWalkIn(labRequest);
    await waitForRoute('Modal__GenericInstructionModal', { __modifierKey: 'HP/TwoStep', ...labRequest });
    await press(/skip/i);
    await waitForRoute(termsRoute);
    await continueToWalkIn(labRequest);
    await waitForRoute(termsRoute);
  });
});

describe('a walk-in', () => {
  async function agreeToTerms() {
    await tick();
    await press('Submit');
  }

  test("with a doctor's lab request is booked for the patient of the patient record", async () => {
    openRoute('BlankRequest__LabRequest', labRequest);
    await agreeToTerms();
    const order = await getPlacedOrder('LabOrderDetails');
    expect(order).toMatchObject({ token: labRequest.token, files: [labRequest.uploadid] });
    expect(getOpenRouteNames()).toEqual(['Start', 'Flow__MedicineOrders/LabOrderDetails']);
  });

  test('is booked as soon as the data of the patient has been fetched', async () => {
    store.dispatch(DoctorPatientsList.removeToken(labRequest.token));
    await failOnce('/details');
    openRoute('BlankRequest__LabRequest', labRequest);
    await tick();
    const { user } = installFakeClock();
    await user.click(await screen.findByRole('button', { name: 'Submit' }));
    expect(await getPlacedOrder('LabOrderDetails')).toMatchObject({ token: labRequest.token });
  });

  test('is not booked if the patient leaves the terms without pressing "Submit"', async () => {
    openRoute('BlankRequest__LabRequest', labRequest);
    await tick();
    await userEvent.keyboard('{Escape}');
    await waitForRoute('Start');
    expect(await countCalls('/diagnostics')).toBe(0);
  });

  test.each([
    [{ token: 'other' }, 'Token was not found in account: other -- true'],
    [{ uploadid: 'other' }, 'Submission error'],
  ])('with the wrong param %j opens the error screen', async (wrongParam, message) => {
    openRoute('BlankRequest__LabRequest', { ...labRequest, ...wrongParam });
    await agreeToTerms();
    await waitForRoute('Modal__TechnicalDifficulties', { issueDescription: `LabRequest | ${message}` });
  });

  test("with an uploaded file needs the patient's data, but not after a doctor's lab request has replaced the file", async () => {
    const scan = { uri: 'data:application/pdf;base64,JVBERg==', name: 'scan.pdf', type: 'application/pdf' };
    const mediaPayload = await UploadFile.prescription(scan);
    openRoute('Flow__Selectors/ItemSelector', { dataType: 'LabTests', __internalGroupKey: 'hpbranchflow' });
    act(() =>
      navigationRef.navigate('BlankRequest__LabRequest', {
        __selectorSource: 'Flow__Selectors/MediaChooser',
        mediaPayload,
      }),
    );
    await press('Continue');
    await screen.findAllByText(/This is a required field/);
    expect(getOpenRouteNames()).toEqual(['Start', 'FormScreen']);

    act(() => navigationRef.setParams({ prescriptionDetails: labRequest } as never));
    await waitFor(() => expect(screen.queryByText(/Birthday/)).toBeNull());
    await failOnce('/diagnostics/orders', rejection);
    await press('Continue');
    await agreeToTerms();
    await screen.findByText('Sorry, there was an error with the submission. Please try again later.');
    await press('Continue');
    await agreeToTerms();
    const { data, patients } = store.getState().DoctorPatientsList;
    const patientKey = data[labRequest.token]?.patient ?? '';
    const { firstname } = patients[patientKey] ?? {};
    expect(await getPlacedOrder('LabOrderDetails')).toMatchObject({
      firstname,
      orderData: [{ firstname, gender: 1 }],
    });
    expect(await countCalls('/diagnostics/orders')).toBe(2);
  });
});

describe('the express booking', () => {
  const getBreakdownPath = () => `/diagnostics/account/labrequestbreakdown/${labRequest.uploadid}`;

  /** Presses "Continue" until the step is open. The button has no effect while the fields are being validated. */
  const continueTo = (step: string) =>
    waitFor(() => {
      if (navigationRef.getCurrentRoute()?.name === `services/hpexpress/${step}`) return;
      fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
      throw new Error(`The step "${step}" is not open.`);
    });

  async function selectBranch(fieldName: RegExp, branchName: string) {
    await press(fieldName);
    await choose(new RegExp(`^${branchName}`));
    await press(`Choose ${branchName}`);
  }

  test('places the order after all errors are corrected', async () => {
    await failOnce('/homeservicelabs/catalog');
    await failOnce(getBreakdownPath());
    // The app learns that today is blocked when it opens the booking.
    await sandbox.post('/partners/vxhpexpress/blocked');
    openRoute(expressRoute, labRequest);
    await press('Retry');
    await press(/Tap to retry/);
    await press('Remove HbA1c');
    await press('Remove');
    await press(/^Select more test/);
    await tick(/Uric Acid/);
    await press('Select');
    await continueTo('booking');

    await selectBranch(/^Select Ve-Vuvuziziz Branch/, 'Ayala');
    await selectTime('Select Date & Time', '09:00 AM');
    await selectBranch(/^Ayala Branch/, 'Timog');
    await selectTime('Select Date & Time', '08:00 AM');
    await fillIn(/^House/, '14 Sampaguita Street');
    await selectCity('Select City', 'Caloocan');
    await continueTo('summary');
    await userEvent.keyboard('{Escape}');
    await screen.findByRole('button', { name: /^Timog Branch/ });
    await continueTo('summary');

    await screen.findByText('SC/PWD Discount');
    await sandbox.delete('/calls');
    await press('Send for Review');
    await tick();
    await press('Send for Review');
    await press('OK');
    await setBlockedToday('vxhpexpress', false);
    await pressAfterSelectedDate('Send for Review');
    await selectTime('Select Date & Time', '08:00 AM');
    await continueTo('summary');
    expect(await countCalls('/diagnostics')).toBe(0);

    await failOnce('/diagnostics/account/orders', { status: 'drop', delay: 300 });
    await press('Send for Review');
    await userEvent.keyboard('{Escape}');
    await screen.findByText(submitError);
    await userEvent.dblClick(screen.getByRole('button', { name: 'Send for Review' }));
    const order = await getPlacedOrder('OrderDetails_VXHPExpress');
    expect(order).toMatchObject({
      selectedBranch: { branchName: 'Timog' },
      orderData: [{ gender: 1, prescriptions: [labRequest], orderData: [{ name: 'Uric Acid' }] }],
    });
    expect(JSON.stringify(order)).not.toContain('HbA1c');
    expect(await countCalls('/diagnostics/account/orders')).toBe(2);
    // With the order id, My Files no longer offers to book the tests of this lab request.
    await waitFor(() => expect(store.getState().Files.cache.all[labRequest.uploadid]?.orderid).toBeTruthy());
  });

  test('shows an error if the patient removes all tests of a lab request, until one is restored', async () => {
    const tests = [{ brvId: 1, name: 'TSH' }];
    await failOnce(getBreakdownPath(), { status: 200, body: { result: 1, data: { tests } } });
    openRoute(expressRoute, labRequest);
    await press('Remove TSH');
    await press('Remove');
    await screen.findByText(/This field is required/);
    await press('Restore removed tests');
    await tick(/TSH/);
    expect(screen.getByRole('button', { name: 'Restore' }).getAttribute('aria-disabled')).toBe('true');
    await tick(/TSH/);
    await press('Restore');
    await continueTo('booking');
  });

  test('continues with a lab request in which the laboratory has found no tests', async () => {
    await failOnce(getBreakdownPath(), rejection);
    openRoute(expressRoute, labRequest);
    await screen.findByRole('button', { name: 'Remove lab request' });
    await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
    await continueTo('booking');
  });

  test('only asks before closing if the patient would lose input', async () => {
    openRoute(expressRoute, labRequest);
    await screen.findByRole('button', { name: 'Remove lab request' });
    await press('Back');
    await waitForRoute('Start');
    await goTo(expressRoute, labRequest);
    await continueTo('booking');
    await fillIn(/^House/, '14 Sampaguita Street');
    await userEvent.keyboard('{Escape}');
    await press('Back');
    await press('No, continue');
    await continueTo('booking');
    expect(screen.getByRole('textbox', { name: /^House/ })).toHaveValue('14 Sampaguita Street');
    await press('Close');
    await press('Yes, exit');
    await waitForRoute('Start');
  });
});
