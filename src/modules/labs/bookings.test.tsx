import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { setFlags } from '@test/flags';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { choose, press, tick } from '@test/press';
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

const unableToSubmit = 'Unable to submit form. Please try again later.';
const terms = 'Flow__TermsAndConditions/TermsAndConditions';
let request: { token: string; uploadid: string };

beforeEach(async () => {
  setWindowWidth(360);
  const { token } = (await signIn()).records.daughters;
  await verifyAndGetTokenDetailsBatched(store.getState().Account.details.validTokenObjects);
  const { uploadid } = await control.post<typeof request>(`/records/${token}/files`, { kind: 'labRequest' });
  request = { token, uploadid };
  await control.delete('/calls');
});

const fill = async (name: string | RegExp, value: string) =>
  fireEvent.change(await screen.findByRole('textbox', { name }), { target: { value } });
const calls = async (path: string) => (await control.calls(`/api${path}`)).length;
const failOnce = (path: string, fault: object = { status: 500 }) =>
  control.post('/faults', { path: `/api${path}`, ...fault });
const refusal = { status: 200, body: { result: -1 } };
const cityNamed = (name: string) => PhilippineCitiesAndMunicipalities.find((city) => city.name.includes(name));
const stack = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

async function setBlocked(partner: string, isBlocked: boolean) {
  await control[isBlocked ? 'post' : 'delete'](`/partners/${partner}/blocked`);
  await act(() => fetchPartners());
}

async function pickToday(name: RegExp) {
  await press(name);
  await press('Set Date');
}

async function pickTime(row: string, block: string) {
  await press(row);
  await choose(block);
  await press('Confirm Date');
}

async function pickCity(row: string | RegExp, name: string) {
  await press(row);
  await fill(/search/i, name);
  await choose(new RegExp(name));
  await press('Select');
}

/** Presses a button as if some days had gone by since the last press. */
async function pressLater(name: string) {
  const { now } = Date;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + 3 * 86_400_000);
  await press(name);
  await screen.findByText(/^Your preferred date has passed/);
  clock.mockRestore();
}

/** The order whose details are shown, as the back end has it. */
async function orderOn(route: string) {
  await waitForRoute(`Flow__MedicineOrders/${route}`, { __fromSuccessfulOrder: true });
  const { orderid } = (navigationRef.getCurrentRoute()?.params ?? {}) as { orderid: string };
  return control.post<object>(`/orders/${orderid}/next`);
}

describe('at home', () => {
  const open = (params: object) => openRoute('FormScreen', { formType: 'Services__HomeService', ...params });

  test('a booking gets past a failed load, an empty patient, a far city, a blocked day, a missed one and a refusal', async () => {
    store.dispatch(Form.updateLastForm({ Services__HomeService: { __version: 2, city: cityNamed('Baguio') } }));
    await failOnce('/homeservicelabs/catalog');
    open({ testid: ['test1', 'unknown'], prescriptionDetails: request });
    await press('Retry');
    await screen.findByText('Complete Blood Count (CBC)');
    await fill('First Name', 'Mia');
    await fill('Last Name', 'Dela Cruz');
    await pickToday(/Date of Birth/);
    await choose('Male');
    await press('Add more patients');
    await press('Continue');
    await press('Remove patient 2');
    await press('Continue');

    await press('OK');
    await screen.findByText(/Unserviceable area/);
    await fill(/^Mobile No/, '9175550123');
    await fill(/^House/, '14 Sampaguita Street');
    await pickTime('Select Date', '8AM - 10AM');
    await press('Continue');
    await pickCity(/Baguio/, 'Caloocan');
    await press('Continue');

    await screen.findByText('Transportation Fee');
    await press('Finish Booking');
    await tick();
    await setBlocked('vxhomeservicelabs', true);
    await press('Finish Booking');
    await screen.findByText("Sorry, we're currently unavailable right now.");
    await press('OK');
    await setBlocked('vxhomeservicelabs', false);
    await pressLater('Finish Booking');
    await pickTime('Select Date', '8AM - 10AM');
    await press('Continue');
    expect(await calls('/homeservicelabs/account/orders')).toBe(0);

    await failOnce('/homeservicelabs/account/orders', refusal);
    await press('Finish Booking');
    await screen.findByText(unableToSubmit);
    await userEvent.dblClick(screen.getByRole('button', { name: 'Finish Booking' }));
    expect(await orderOn('OrderDetails_HomeServiceLabs')).toMatchObject({
      lastname: 'Dela Cruz',
      mobilenumber: '+639175550123',
      timeslotdesc: '8AM - 10AM',
      address: { city: 'City Of Caloocan, National Capital Region (NCR)' },
      orderData: [{ gender: 0, prescriptions: [request], orderData: [{ testId: 'test1' }, { testId: '1234' }] }],
    });
    expect(await calls('/homeservicelabs/account/orders')).toBe(2);
  });

  test('a walk-in begins with the guide that fits, and without one that was seen', async () => {
    setFlags({ app_vxhpexpress: false });
    async function walkIn(prescriptionDetails?: object) {
      await goTo('FormScreen', {
        formType: 'Services__HomeService',
        specialEntryPoints: ['hp_generic'],
        prescriptionDetails,
      });
      await choose('Branch Walk-in');
      await press('Continue to Generate Reference Code');
    }
    openRoute('Start');
    await walkIn();
    await waitForRoute('Modal__GenericInstructionModal', { __modifierKey: 'HP/ThreeStep' });
    await walkIn(request);
    await waitForRoute('Modal__GenericInstructionModal', { __modifierKey: 'HP/TwoStep', ...request });
    await press(/skip/i);
    await waitForRoute(terms);
    await walkIn(request);
    await waitForRoute(terms);
  });
});

describe('a walk-in', () => {
  async function consent() {
    await tick();
    await press('Submit');
  }

  test("with a doctor's request is sent for the record's patient, with its credential", async () => {
    openRoute('BlankRequest__LabRequest', request);
    await consent();
    expect(await orderOn('LabOrderDetails')).toMatchObject({ token: request.token, files: [request.uploadid] });
    expect(stack()).toEqual(['Start', 'Flow__MedicineOrders/LabOrderDetails']);
  });

  test('waits for a patient who has not come yet', async () => {
    store.dispatch(DoctorPatientsList.removeToken(request.token));
    await failOnce('/details');
    openRoute('BlankRequest__LabRequest', request);
    await tick();
    const { user } = installFakeClock();
    await user.click(await screen.findByRole('button', { name: 'Submit' }));
    expect(await orderOn('LabOrderDetails')).toMatchObject({ token: request.token });
  });

  test('sends nothing when the terms are left, even with their box ticked', async () => {
    openRoute('BlankRequest__LabRequest', request);
    await tick();
    await userEvent.keyboard('{Escape}');
    await waitForRoute('Start');
    expect(await calls('/diagnostics')).toBe(0);
  });

  test.each([
    [{ token: 'other' }, 'Token was not found in account: other -- true'],
    [{ uploadid: 'other' }, 'Submission error'],
  ])('with %j ends in the notice of technical difficulties', async (wrong, message) => {
    openRoute('BlankRequest__LabRequest', { ...request, ...wrong });
    await consent();
    await waitForRoute('Modal__TechnicalDifficulties', { issueDescription: `LabRequest | ${message}` });
  });

  test("with an upload asks whom it is for; a doctor's request in its place tells that itself", async () => {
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
    expect(stack()).toEqual(['Start', 'FormScreen']);

    act(() => navigationRef.setParams({ prescriptionDetails: request } as never));
    await waitFor(() => expect(screen.queryByText(/Birthday/)).toBeNull());
    await failOnce('/diagnostics/orders', refusal);
    await press('Continue');
    await consent();
    await screen.findByText('Sorry, there was an error with the submission. Please try again later.');
    await press('Continue');
    await consent();
    const { data, patients } = store.getState().DoctorPatientsList;
    const { firstname } = patients[data[request.token]?.patient ?? ''] ?? {};
    expect(await orderOn('LabOrderDetails')).toMatchObject({ firstname, orderData: [{ firstname, gender: 1 }] });
    expect(await calls('/diagnostics/orders')).toBe(2);
  });
});

describe('the express booking', () => {
  const breakdown = () => `/diagnostics/account/labrequestbreakdown/${request.uploadid}`;

  /** A press does nothing while the entries are being checked. */
  const goOn = (step: string) =>
    waitFor(() => {
      if (navigationRef.getCurrentRoute()?.name === `services/hpexpress/${step}`) return;
      fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
      throw new Error(`The step "${step}" is not shown.`);
    });

  async function pickBranch(row: RegExp, name: string) {
    await press(row);
    await choose(new RegExp(`^${name}`));
    await press(`Choose ${name}`);
  }

  test('goes from failed loads through its steps, a blocked day, a missed one and a lost request to its details', async () => {
    await failOnce('/homeservicelabs/catalog');
    await failOnce(breakdown());
    // Closed since the app has started.
    await control.post('/partners/vxhpexpress/blocked');
    openRoute('services/hpexpress/index', request);
    await press('Retry');
    await press(/Tap to retry/);
    await press('Remove HbA1c');
    await press('Remove');
    await press(/^Select more test/);
    await tick(/Uric Acid/);
    await press('Select');
    await goOn('booking');

    await pickBranch(/^Select Ve-Vuvuziziz Branch/, 'Ayala');
    await pickTime('Select Date & Time', '09:00 AM');
    await pickBranch(/^Ayala Branch/, 'Timog');
    await pickTime('Select Date & Time', '08:00 AM');
    await fill(/^House/, '14 Sampaguita Street');
    await pickCity('Select City', 'Caloocan');
    await goOn('summary');
    await userEvent.keyboard('{Escape}');
    await screen.findByRole('button', { name: /^Timog Branch/ });
    await goOn('summary');

    await screen.findByText('SC/PWD Discount');
    await control.delete('/calls');
    await press('Send for Review');
    await tick();
    await press('Send for Review');
    await press('OK');
    await setBlocked('vxhpexpress', false);
    await pressLater('Send for Review');
    await pickTime('Select Date & Time', '08:00 AM');
    await goOn('summary');
    expect(await calls('/diagnostics')).toBe(0);

    await failOnce('/diagnostics/account/orders', { status: 'drop', delay: 300 });
    await press('Send for Review');
    await userEvent.keyboard('{Escape}');
    await screen.findByText(unableToSubmit);
    await userEvent.dblClick(screen.getByRole('button', { name: 'Send for Review' }));
    const order = await orderOn('OrderDetails_VXHPExpress');
    expect(order).toMatchObject({
      selectedBranch: { branchName: 'Timog' },
      orderData: [{ gender: 1, prescriptions: [request], orderData: [{ name: 'Uric Acid' }] }],
    });
    expect(JSON.stringify(order)).not.toContain('HbA1c');
    expect(await calls('/diagnostics/account/orders')).toBe(2);
    // So that My Files doesn't offer to book it again.
    await waitFor(() => expect(store.getState().Files.cache.all[request.uploadid]?.orderid).toBeTruthy());
  });

  test('a request without its tests is an error until one is restored', async () => {
    const tests = [{ brvId: 1, name: 'TSH' }];
    await failOnce(breakdown(), { status: 200, body: { result: 1, data: { tests } } });
    openRoute('services/hpexpress/index', request);
    await press('Remove TSH');
    await press('Remove');
    await screen.findByText(/This field is required/);
    await press('Restore removed tests');
    await tick(/TSH/);
    expect(screen.getByRole('button', { name: 'Restore' }).getAttribute('aria-disabled')).toBe('true');
    await tick(/TSH/);
    await press('Restore');
    await goOn('booking');
  });

  test('a request in which the laboratory finds no tests holds nothing up', async () => {
    await failOnce(breakdown(), refusal);
    openRoute('services/hpexpress/index', request);
    await screen.findByRole('button', { name: 'Remove lab request' });
    await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
    await goOn('booking');
  });

  test('asks before what was filled in is dropped', async () => {
    openRoute('services/hpexpress/index', request);
    await screen.findByRole('button', { name: 'Remove lab request' });
    await press('Back');
    await waitForRoute('Start');
    await goTo('services/hpexpress/index', request);
    await goOn('booking');
    await fill(/^House/, '14 Sampaguita Street');
    await userEvent.keyboard('{Escape}');
    await press('Back');
    await press('No, continue');
    await goOn('booking');
    expect(screen.getByRole('textbox', { name: /^House/ })).toHaveValue('14 Sampaguita Street');
    await press('Close');
    await press('Yes, exit');
    await waitForRoute('Start');
  });
});
