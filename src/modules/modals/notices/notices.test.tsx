import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

const reportPath = '/api/medicine/reportissue';

/** The notice lies over an order's screen; any will do for that. */
async function open(params: object) {
  await signIn();
  openRoute('Modal__NoInternet');
  await goTo('Modal__TechnicalDifficulties', params);
}

it('asks for the partners anew at each retry, and reports the last reason when none is left', async () => {
  await open({ retryType: 'PartnerData', retries: 2 });
  // The app may ask for them by itself, too.
  await control.fault({ path: '/api/partners', status: 200, body: { result: -2 }, times: 9 });
  await press('Retry');
  await waitForRoute('Modal__TechnicalDifficulties', { retries: 1 });
  await press('Retry');
  await screen.findByText(/unable to take your order/);
  await control.delete('/faults');
  await press('OK');
  await waitForRoute('Start');
  expect(await control.get('/reports')).toMatchObject([{ remarks: 'TD: PartnerData : RESULT_NOT_1 - -2' }]);
});

it('closes alone when a retry succeeds', async () => {
  await open({ retryType: 'PartnerData' });
  await press('Retry');
  await waitForRoute('Modal__NoInternet');
});

it('thanks only for a report that has arrived', async () => {
  await open({ retryType: 'PartnerData' });
  await control.fault({ path: reportPath, status: 500 });
  await press('Report Issue & Cancel');
  await screen.findByText(/error with sending your report/);
  await press('Send');
  await screen.findByText(/Thank you for your report/);
  await press('OK');
  await waitForRoute('Start');
});
