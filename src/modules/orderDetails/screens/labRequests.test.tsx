import { createLabRequest, getSampleOrder } from '@test/labOrders';
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';
import { UploadFile } from '@/modules/files/cloud/UploadFile';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { submitDiagnosticsForm } from '@/modules/orders/service';
import { showAlert } from '@/platform/device/alert';
import { saveToAlbum } from '@/platform/files/saveFile';
import { SavePermissionDenied, SavePermissionRequestFailed } from '@/platform/files/types';

import { filterFunctionFactory } from './request/LaboratoryBranch';
import { ScreenHeaderOrderStep } from './request/orderSteps';

jest.mock('@/platform/device/alert');
jest.mock('@/platform/files/saveFile');
jest.mock('@/platform/sharing/screenshot', () => ({ captureView: async () => 'data:image/png,' }));

const findButton = (name: string) => screen.findByRole('button', { name });
async function getLastRemarks() {
  const reports = await sandbox.get<{ remarks: string }[]>('/reports');
  return reports.at(-1)?.remarks;
}

let account: Awaited<ReturnType<typeof signIn>>;
beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  account = await signIn();
});

describe('a doctor’s lab request', () => {
  const path = '/api/diagnostics/orders';

  it('is sent once after a failed attempt, and only its coupon stays open', async () => {
    openRoute(OrderScreenNames.OrderTypeSwitch, await createLabRequest(account));
    await press('Order Laboratory');
    await sandbox.addFault({ path, status: 'drop' });
    await press('Ve-Vuvuziziz Branch');
    await screen.findByText('Sorry there was a problem. Try again later.');
    const previousCalls = await sandbox.getRequests(path);
    await userEvent.dblClick(await findButton('Ve-Vuvuziziz Branch'));
    await screen.findAllByText(/^VV\d+$/);
    await screen.findByText('Chosen Lab Request');
    expect(await sandbox.getRequests(path)).toHaveLength(previousCalls.length + 1);
    expect(getOpenRouteNames()).toEqual(['Start', OrderScreenNames.LabOrderDetails]);
    const { firstname } = account.records.own.patient;
    expect(await getSampleOrder(account, 'diagnostics')).toMatchObject({ firstname });
  });

  it('shows no coupon until its code has been loaded', async () => {
    openRoute(OrderScreenNames.LabServiceType, await createLabRequest(account));
    await sandbox.addFault({ path: '/api/medicine/', status: 'drop', times: 3 });
    await press('Ve-Vuvuziziz Branch');
    await screen.findByText(/Your order was sent/);
    expect(screen.queryByText(/LOA ID/)).toBeNull();
    await sandbox.delete('/faults');
    await press('Try again');
    await screen.findAllByText(/^VV\d+$/);
  });

  it('is sent to the chosen branch', async () => {
    openRoute('Tabbed');
    await waitFor(() => expect(store.getState().DoctorPatientsList.data[account.records.own.token]).toBeDefined());
    await goTo(OrderScreenNames.LabExpressOrder, await createLabRequest(account));
    const [firstBranch] = await screen.findAllByRole('radio');
    await userEvent.click(firstBranch as HTMLElement);
    await press('Choose Branch');
    const { firstname } = account.records.own.patient;
    await waitForRoute(OrderScreenNames.LabOrderDetails, { selectedBranch: expect.any(String), firstname });
  });

  it.each([
    [{ status: 200, body: { result: -1 } }, 'Requests Exceeded!', 'Done'],
    [{ status: 500 }, 'Error', 'Go Back'],
  ])('shows an error if the response is %j: "%s"', async (fault, heading, buttonTitle) => {
    await sandbox.addFault({ path, ...fault });
    openRoute(OrderScreenNames.LabOrderResult, { data: { selectedToken: account.records.own.token, uploadid: 'a' } });
    await screen.findByRole('heading', { name: heading });
    await press(buttonTitle);
    await waitForRoute('Tabbed/Home');
  });
});

it.each([
  ['makati cebu', true],
  ['OSMENA', true],
  ['pasig ', false],
  ['0281234567', true],
  ['.*', false],
])('the search for "%s" finds the branch in Makati: %s', (searchText, isFound) => {
  const branch = { city: 'Makati', address: 'Osmeña Highway', telNumber: '(02) 8123-4567' };
  expect(filterFunctionFactory(searchText)(branch)).toBe(isFound);
});

it('prefers the given title to the default title of an order step', () => {
  openComponent(() => <ScreenHeaderOrderStep stepID="Receive" orderStepData={{ title: 'Sign here' }} />);
  expect(screen.getByRole('heading')).toHaveTextContent('Sign here');
});

describe('an order with the partner laboratory', () => {
  async function openOrder(status: number) {
    const { orderid, token } = await getSampleOrder(account, 'diagnostics', status);
    openRoute(OrderScreenNames.LabOrderDetails, { orderid, selectedToken: token });
  }

  it.each([
    [undefined, /Screenshot successfully saved/],
    [new SavePermissionDenied('never_ask_again'), 'User rejected permissions [never_ask_again]'],
    [new SavePermissionRequestFailed(), /just go inside Services/],
    [new Error(), 'Unable to screenshot'],
  ])('shows whether its coupon was saved (%#)', async (error, message) => {
    jest.mocked(saveToAlbum).mockImplementation(() => (error ? Promise.reject(error) : Promise.resolve()));
    await openOrder(1);
    await press('Save Screenshot');
    await screen.findByText(message);
  });

  it('can be reported again with the same text after a failed attempt', async () => {
    await openOrder(-2);
    await screen.findByText('Cancellation Reason: Change of Mind');
    await press('Report Issue');
    await userEvent.type(screen.getByLabelText('Describe what happened'), ' Long wait ');
    expect(await findButton('Send')).toBeDisabled();
    await userEvent.type(screen.getByLabelText('Tell us the name of the branch'), ' Makati ');
    await sandbox.addFault({ path: '/api/diagnostics/reportorder/', status: 500 });
    await press('Send');
    await screen.findByText(/error with sending your report/);
    await press('Send');
    await waitFor(() => expect(screen.queryByLabelText('Describe what happened')).toBeNull());
    expect(await getLastRemarks()).toBe('Long wait | Branch: Makati');
  });

  it('can be reported if it was placed with an uploaded file instead of a doctor’s lab request', async () => {
    const { uploadid } = await UploadFile.prescription({
      uri: 'data:application/pdf;base64,JVBERg==',
      name: 'scan.pdf',
    });
    const request = { partnercode: 'variro', prescriptions: [{ uploadid }] };
    const { orderid } = await submitDiagnosticsForm(undefined, request);
    openRoute(OrderScreenNames.LabOrderDetails, { orderid });
    await waitFor(async () => expect(await findButton('Report Issue')).toBeEnabled());
  });

  it('can be reported in a separate screen, which closes even if an incoming call covers it', async () => {
    const { orderid } = await getSampleOrder(account, 'diagnostics');
    await sandbox.addFault({ path: '/api/diagnostics/reportorder/', status: 500 });
    openRoute(OrderScreenNames.OrderReport, { orderid, tokenObject: account.records.own });
    await userEvent.type(await screen.findByRole('textbox'), ' Closed ');
    await press('Continue');
    await sandbox.addFault({ path: '/api/diagnostics/reportorder/', delay: 500 });
    await press('Please try again');
    await goTo('Flow__Calls/IncomingCall', { testMode: true });
    await waitFor(() => expect(getOpenRouteNames()).toEqual(['Start', 'Flow__Calls/IncomingCall']));
    expect(showAlert).toHaveBeenCalledWith('', 'Your report has been sent. Thank you!');
    expect(await getLastRemarks()).toBe(' Closed ');
  });
});
