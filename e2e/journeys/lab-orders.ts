/*
 * Covers two kinds of lab orders in one session: a coupon that the patient creates from a lab
 * request, and an express booking that is still to be paid. After each action of the patient, the
 * journey reads the order from the sandbox, and uses its ID to open the matching screen. The
 * sandbox also plays the laboratory, by setting a status or by moving its clock. Both cards are
 * saved as pictures next to the screenshots.
 */
import { orderStatus } from '../../sandbox/features/orders/orderStore.ts';
import { type JourneyContext, screenshotFolder } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { sendFile } from '../steps/doctor.ts';
import { openBrowserTab, runAndWaitForEvent } from '../steps/events.ts';

type Order = { orderid: string; ordertype: string; orderrefno: string };

/**
 * A patient gets a coupon for lab tests, and later sees the test results. Then the patient pays for an express booking
 * at the laboratory.
 */
export default async function orderLabTests(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, waitForText } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const { token: recordToken } = account.records.own;
  // Presses a button that starts a download, and stores the file in the screenshot folder. The
  // wait for the download begins before the press, because an event that comes earlier would be
  // missed.
  const saveCard = async (buttonName: string, screenshotName: string) => {
    const download = await runAndWaitForEvent(page.waitForEvent('download'), () => press(buttonName));
    await download.saveAs(`${screenshotFolder}lab-orders-${screenshotName}.png`);
  };
  // Takes the first order of the type, which is the newest only if the sandbox lists new orders
  // first. The cast removes `undefined` from the type, so an order of this type must exist when
  // this is called.
  const getNewestOrder = async (orderType: string) => {
    const orders = await sandbox.get<Order[]>(`/accounts/${account.accountid}/orders`);
    return orders.find(({ ordertype }) => ordertype === orderType) as Order;
  };
  await sandbox.post('/flags', { app_newhpcoupon: true });
  const labRequest = await sendFile(sandbox, recordToken, 'labRequest');

  beginStep('The patient orders the tests of a lab request, and gets a coupon for them');
  await startSignedIn(account);
  await openScreen('Flow__MedicineOrders/OrderTypeSwitch', { ...labRequest, token: recordToken });
  await waitForText('Order this Prescription');
  await takeScreenshot('1-switch');
  await press('Order Laboratory');
  await waitForText('Choose location and lab request');
  await takeScreenshot('2-location');
  await press('Ve-Vuvuziziz Branch');
  await waitForText(/^VV\d+$/);
  await takeScreenshot('3-coupon');
  await saveCard('Save Screenshot', '4-saved-coupon');

  beginStep('The laboratory sends the result, and the patient sees it');
  const couponOrder = await getNewestOrder('diagnostics');
  // The status is set before the details are opened, so that the screen loads the order with its
  // result.
  await sandbox.post(`/orders/${couponOrder.orderid}/status`, { status: orderStatus.done });
  await press('Close');
  await openScreen('Flow__MedicineOrders/LabOrderDetails', { orderid: couponOrder.orderid });
  await waitForText(/not all results are ready/);
  await waitForText('Lab Test Results');
  await takeScreenshot('5-result');

  beginStep('The patient pays for an express booking');
  // This journey makes no express booking itself, so the sample account must already contain one.
  const { orderid, orderrefno } = await getNewestOrder('hpexpress');
  await openScreen('Flow__MedicineOrders/OrderDetails_VXHPExpress', { orderid });
  // The amount is in the element right after the label "Total". It is read from the app and not
  // written here, so the button on the payment page must show the same amount as the app.
  const total = await page.getByText('Total', { exact: true }).locator('+ *').innerText();
  await takeScreenshot('6-to-pay');
  const paymentPage = await openBrowserTab(page, () => press('Pay Now'));
  await paymentPage.getByRole('button', { name: `Pay ${total}` }).click();
  await paymentPage.getByRole('button', { name: 'Back to Tessaline' }).click();

  beginStep('The laboratory confirms the booking, and the patient saves its card as a picture');
  await waitForText('Generating...');
  // Moving the sandbox's clock replaces a real wait. The screen is then opened again, to show the
  // order as it is after that time.
  await sandbox.moveClock(15_000);
  await openScreen('Flow__MedicineOrders/OrderDetails_VXHPExpress', { orderid, fromPayment: true });
  await waitForText(`ZR VV${orderrefno}`);
  await takeScreenshot('7-confirmed');
  await saveCard('Save screenshot', '8-saved-card');
}
