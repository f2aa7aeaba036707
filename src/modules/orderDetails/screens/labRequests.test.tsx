import { control } from '@test/control';
import { newLabRequest, sampleOrder } from '@test/labOrders';
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';
import { UploadFile } from '@/modules/files/cloud/UploadFile';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { submitDiagnosticsForm } from '@/modules/orders/service';
import { showAlert } from '@/platform/device/alert';
import { saveToAlbum } from '@/platform/files/saveFile';
import { SavePermissionDenied, SavePermissionUnavailable } from '@/platform/files/types';

import { filterFunctionFactory } from './request/LaboratoryBranch';
import { ScreenHeaderOrderStep } from './request/orderSteps';

jest.mock('@/platform/device/alert');
jest.mock('@/platform/files/saveFile');
jest.mock('@/platform/sharing/screenshot', () => ({ captureView: async () => 'data:image/png,' }));

const button = (name: string) => screen.findByRole('button', { name });
const lastReport = async () => (await control.get<{ remarks: string }[]>('/reports')).at(-1)?.remarks;

let account: Awaited<ReturnType<typeof signIn>>;
beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  account = await signIn();
});

describe('a doctor’s lab request', () => {
  const path = '/api/diagnostics/orders';

  it('goes to the laboratory once, after a failure too, and leaves only its coupon open', async () => {
    openRoute(OrderScreenNames.OrderTypeSwitch, await newLabRequest(account));
    await press('Order Laboratory');
    await control.fault({ path, status: 'drop' });
    await press('Ve-Vuvuziziz Branch');
    await screen.findByText('Sorry there was a problem. Try again later.');
    const before = (await control.calls(path)).length;
    await userEvent.dblClick(await button('Ve-Vuvuziziz Branch'));
    await screen.findAllByText(/^VV\d+$/);
    await screen.findByText('Chosen Lab Request');
    expect(await control.calls(path)).toHaveLength(before + 1);
    expect(openRouteNames()).toEqual(['Start', OrderScreenNames.LabOrderDetails]);
    const { firstname } = account.records.own.patient;
    expect(await sampleOrder(account, 'diagnostics')).toMatchObject({ firstname });
  });

  it('shows no coupon before its code is known', async () => {
    openRoute(OrderScreenNames.LabServiceType, await newLabRequest(account));
    await control.fault({ path: '/api/medicine/', status: 'drop', times: 3 });
    await press('Ve-Vuvuziziz Branch');
    await screen.findByText(/Your order was sent/);
    expect(screen.queryByText(/LOA ID/)).toBeNull();
    await control.delete('/faults');
    await press('Try again');
    await screen.findAllByText(/^VV\d+$/);
  });

  it('is redeemed at a chosen branch', async () => {
    openRoute('Tabbed');
    await waitFor(() => expect(store.getState().DoctorPatientsList.data[account.records.own.token]).toBeDefined());
    await goTo(OrderScreenNames.LabExpressOrder, await newLabRequest(account));
    const [branch] = await screen.findAllByRole('radio');
    await userEvent.click(branch as HTMLElement);
    await press('Choose Branch');
    const { firstname } = account.records.own.patient;
    await waitForRoute(OrderScreenNames.LabOrderDetails, { selectedBranch: expect.any(String), firstname });
  });

  it.each([
    [{ status: 200, body: { result: -1 } }, 'Requests Exceeded!', 'Done'],
    [{ status: 500 }, 'Error', 'Go Back'],
  ])('that is answered with %j says "%s"', async (fault, heading, way) => {
    await control.fault({ path, ...fault });
    openRoute(OrderScreenNames.LabOrderResult, { data: { selectedToken: account.records.own.token, uploadid: 'a' } });
    await screen.findByRole('heading', { name: heading });
    await press(way);
    await waitForRoute('Tabbed/Home');
  });
});

it.each([
  ['makati cebu', true],
  ['OSMENA', true],
  ['pasig ', false],
  ['0281234567', true],
  ['.*', false],
])('the search "%s" finds the branch in Makati: %s', (search, isFound) => {
  expect(
    filterFunctionFactory(search)({ city: 'Makati', address: 'Osmeña Highway', telNumber: '(02) 8123-4567' }),
  ).toBe(isFound);
});

it('heads a step with its own words before those of the table', () => {
  openComponent(() => <ScreenHeaderOrderStep stepID="Receive" orderStepData={{ title: 'Sign here' }} />);
  expect(screen.getByRole('heading')).toHaveTextContent('Sign here');
});

describe('an order with the partner laboratory', () => {
  async function open(status: number) {
    const { orderid, token } = await sampleOrder(account, 'diagnostics', status);
    openRoute(OrderScreenNames.LabOrderDetails, { orderid, selectedToken: token });
  }

  it.each([
    [undefined, /Screenshot successfully saved/],
    [new SavePermissionDenied('never_ask_again'), 'User rejected permissions [never_ask_again]'],
    [new SavePermissionUnavailable(), /just go inside Services/],
    [new Error(), 'Unable to screenshot'],
  ])('tells how saving its coupon went (%#)', async (failure, words) => {
    jest.mocked(saveToAlbum).mockImplementation(() => (failure ? Promise.reject(failure) : Promise.resolve()));
    await open(1);
    await press('Save Screenshot');
    await screen.findByText(words);
  });

  it('keeps a report that failed for the next try', async () => {
    await open(-2);
    await screen.findByText('Cancellation Reason: Change of Mind');
    await press('Report Issue');
    await userEvent.type(screen.getByLabelText('Describe what happened'), ' Long wait ');
    expect(await button('Send')).toBeDisabled();
    await userEvent.type(screen.getByLabelText('Tell us the name of the branch'), ' Makati ');
    await control.fault({ path: '/api/diagnostics/reportorder/', status: 500 });
    await press('Send');
    await screen.findByText(/error with sending your report/);
    await press('Send');
    await waitFor(() => expect(screen.queryByLabelText('Describe what happened')).toBeNull());
    expect(await lastReport()).toBe('Long wait | Branch: Makati');
  });

  it('can be reported where it was made of an upload, which no patient record holds', async () => {
    const { uploadid } = await UploadFile.prescription({
      uri: 'data:application/pdf;base64,JVBERg==',
      name: 'scan.pdf',
    });
    const request = { partnercode: 'variro', prescriptions: [{ uploadid }] };
    const { orderid } = await submitDiagnosticsForm(undefined, request);
    openRoute(OrderScreenNames.LabOrderDetails, { orderid });
    await waitFor(async () => expect(await button('Report Issue')).toBeEnabled());
  });

  it('is reported from a screen of its own, which closes also under a call', async () => {
    const { orderid } = await sampleOrder(account, 'diagnostics');
    await control.fault({ path: '/api/diagnostics/reportorder/', status: 500 });
    openRoute(OrderScreenNames.OrderReport, { orderid, tokenObject: account.records.own });
    await userEvent.type(await screen.findByRole('textbox'), ' Closed ');
    await press('Continue');
    await control.fault({ path: '/api/diagnostics/reportorder/', delay: 500 });
    await press('Please try again');
    await goTo('Flow__Calls/IncomingCall', { testMode: true });
    await waitFor(() => expect(openRouteNames()).toEqual(['Start', 'Flow__Calls/IncomingCall']));
    expect(showAlert).toHaveBeenCalledWith('', 'Your report has been sent. Thank you!');
    expect(await lastReport()).toBe(' Closed ');
  });
});
