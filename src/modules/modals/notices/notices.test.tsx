/*
 * Tests the modal for failed order steps against the sandbox. The number of screens that close
 * tells the outcomes apart: a successful retry closes the modal and shows the screen below, while
 * leaving the order closes that screen too and ends at `Start`.
 */
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

const reportPath = '/api/medicine/reportissue';

/** Opens the modal above another screen, which stands for the screen of an order. */
async function openTechnicalDifficulties(params: object) {
  await signIn();
  openRoute('Modal__NoInternet');
  await goTo('Modal__TechnicalDifficulties', params);
}

it('fetches the partners again at each retry, and reports the reason for the last failure', async () => {
  // With two retries, the first failure opens the modal again with one left, and the second
  // failure leads to the notice without a retry button.
  await openTechnicalDifficulties({ retryType: 'PartnerData', retries: 2 });
  // More than one response fails for each retry, because the app can also fetch the partners automatically.
  await sandbox.addFault({ path: '/api/partners', status: 200, body: { result: -2 }, times: 9 });
  await press('Retry');
  await waitForRoute('Modal__TechnicalDifficulties', { retries: 1 });
  await press('Retry');
  await screen.findByText(/unable to take your order/);
  await sandbox.delete('/faults');
  await press('OK');
  await waitForRoute('Start');
  // The remarks consist of the task and the reason for the last failure, where -2 is the `result`
  // of the faulty response.
  expect(await sandbox.get('/reports')).toMatchObject([{ remarks: 'TD: PartnerData : RESULT_NOT_1 - -2' }]);
});

it('closes only the modal after a successful retry', async () => {
  await openTechnicalDifficulties({ retryType: 'PartnerData' });
  // `retries` isn't given, so the default of 3 applies and the button is available.
  await press('Retry');
  await waitForRoute('Modal__NoInternet');
});

it('thanks the patient for a report only after a successful request', async () => {
  await openTechnicalDifficulties({ retryType: 'PartnerData' });
  // Makes the first report fail, so that the test passes through the error notice before the
  // thanks.
  await sandbox.addFault({ path: reportPath, status: 500 });
  await press('Report Issue & Cancel');
  await screen.findByText(/error with sending your report/);
  await press('Send');
  await screen.findByText(/Thank you for your report/);
  await press('OK');
  await waitForRoute('Start');
});
