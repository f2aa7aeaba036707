/*
 * Tests the file card through what a patient sees and presses, with a signed-in account and the
 * real store. The tables check which buttons a kind of file gets and which screen a press opens.
 * The later tests cover the memoized rendering: which changes of the props must appear on the
 * card, and which ones must reach only its press handlers.
 */
import { createLabRequest } from '@test/labOrders';
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { setSocketStatus } from '@test/setSocketStatus';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';
import { useState } from 'react';

import { navigationRef } from '@/core/navigation/references';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { getFinalKey } from '@/modules/modals/instructions/constants';
import { submitDiagnosticsForm } from '@/modules/orders/service';

import { FileCardV3 } from './FileCardV3';
import type { FileCardProps } from './types';

/**
 * The base for the cards in this file. It has both an `uploadid` and a `token`, without which the
 * order button does nothing.
 */
const prescriptionCard = {
  uploadid: 'a.pdf',
  token: 'T',
  pagetype: 'prescription',
  titleHeader: 'Prescription',
  doctorName: 'Dr. Cruz',
};
/**
 * The tests expect a claim deadline of February 1, 2026 for this issue date.
 */
const sampleCoupon = {
  programid: '60ace280561db2b10b21a08d',
  shortname: 'Free sample',
  status: 'issued',
  issuedate: '2026-01-17T17:00:00Z',
};
/**
 * The card hides a coupon of this programme, so the test expects the normal order button instead
 * of a claim button.
 */
const sensorCoupon = { programid: '64955dffa01dccef1b315d33', shortname: 'Sensor', status: 'issued' };
/**
 * This `source` makes the card show a selection button with the given text in place of an order or
 * booking button.
 */
const selectorProps = { source: 'Flow__Selectors/ItemSelector', primaryButtonText: 'Choose' };

/** Renders the card of a prescription with other or additional props. Returns a function that changes the props. */
function renderCard(initialProps: FileCardProps) {
  // A placeholder until the component below has rendered and put its state setter here.
  let setChangedProps = (_: FileCardProps) => {};
  openComponent(() => {
    const [changedProps, setState] = useState<FileCardProps>();
    setChangedProps = setState;
    return <FileCardV3 {...prescriptionCard} {...initialProps} {...changedProps} />;
  });
  // Each call replaces the props of the previous call instead of adding to them. The base and
  // initial props stay.
  return (changedProps: FileCardProps) => act(() => setChangedProps(changedProps));
}

// The reset comes before the sign-in, so settings of an earlier test, such as a guide that was
// already seen, are gone.
beforeEach(async () => {
  store.dispatch(System.SystemReset());
  await signIn();
});

// The `$` at the end of a pattern proves that no further button follows. For example, `/Express
// Lane$/` fails if the card of a finished test still shows "View".
it.each<[string, FileCardProps, RegExp]>([
  ['a prescription', {}, /CruzViewPress to Order/],
  [
    'a prescription with a free sample',
    { coupons: [sampleCoupon] },
    /Free sampleViewClaim Sample by February 1, 2026$/,
  ],
  ['a prescription with hidden coupons', { coupons: [sampleCoupon], hideCoupons: true }, /CruzViewPress to Order/],
  ['a prescription with a coupon of the sensor programme', { coupons: [sensorCoupon] }, /CruzViewPress to Order/],
  ['a lab request', { pagetype: 'labtest' }, /Express LaneViewBook a Lab Test$/],
  ['a lab request with its result', { pagetype: 'labtest', labresultid: 'r', ...selectorProps }, /Express Lane$/],
  ['a certificate', { pagetype: 'medicalcertificate' }, /Cruz$/],
  ['a certificate in the selector', { pagetype: 'medicalcertificate', ...selectorProps }, /CruzViewChoose$/],
])('shows the correct buttons for %s', (_, props, expectedText) => {
  renderCard(props);
  expect(screen.getByRole('group')).toHaveTextContent(expectedText);
});

// The last row has an empty `uploadid` and still opens its booking, because an existing booking
// needs only its `orderid`. In the third row the patient hasn't seen the guide yet, so the guide
// opens instead of the basket.
it.each<[FileCardProps, string | RegExp, string, object]>([
  [{}, /from Dr. Cruz/, 'Rezid__Viewers/FileViewer', { sender: 'doctor', cloudFileType: 'session', extension: 'pdf' }],
  [{ cloudFileType: 'educ', extraProps: { url: 'u' } }, /from Dr. Cruz/, 'Flow__Viewers/EducMaterial', { url: 'u' }],
  [{}, /Press to Order/, 'Modal__GenericInstructionModal', { __modifierKey: 'Order/Pharmacy' }],
  [{ pagetype: 'image' }, /Press to Order/, 'Flow__MedicineOrders/OrderTypeSwitch', { uploadid: 'a.pdf' }],
  [
    { pagetype: 'labtest', orderid: 'o', uploadid: '' },
    /View Lab Booking/,
    'Flow__MedicineOrders/LabOrderDetails',
    { orderid: 'o', selectedToken: 'T' },
  ],
])('with the props %j, the button %s opens %s', async (props, buttonName, routeName, params) => {
  renderCard(props);
  await press(buttonName);
  await waitForRoute(routeName, params);
});

it('adds the prescription to the basket if the patient has already seen the guide', async () => {
  const { token } = (await signIn()).records.own;
  // A date under this key marks the pharmacy guide as seen, so the press goes straight to the
  // order.
  store.dispatch(System.updateSettings(getFinalKey('Order/Pharmacy'), '2026-01-01T00:00:00Z'));
  renderCard(await sandbox.post(`/records/${token}/files`, { kind: 'prescription' }));
  await press(/Press to Order/);
  await waitForRoute('Pharmacy/Basket');
});

it('calls the selector’s press handler, but not without an internet connection', async () => {
  const primaryOnPress = jest.fn();
  // The button gets the disabled look but must still react to a press, and `viewDisabled` keeps
  // the card itself from opening the file.
  const changeProps = renderCard({ ...selectorProps, primaryOnPress, viewDisabled: true, disablePrimaryButton: true });
  // The name isn't part of the render key, so the card doesn't render again. The handler must
  // still receive "Liza" through the latest card.
  changeProps({ patientName: 'Liza' });
  await press('Choose');
  expect(primaryOnPress.mock.calls[0][0]._getParamsPayload()).toMatchObject({ patientName: 'Liza' });
  expect(getOpenRouteNames()).toEqual(['Start']);

  setSocketStatus('disconnected');
  await press('Choose');
  await waitForRoute('Modal__NoInternet');
  // The count is still 1, so the second press reached the internet check but not the handler.
  expect(primaryOnPress).toHaveBeenCalledTimes(1);
});

// "Liza" stays off the screen after the first change, which proves that the render was skipped.
// The `orderid` is part of the render key, so the second change shows the new button.
it('renders again if the file’s booking changes, but not if only the patient’s name changes', () => {
  const changeProps = renderCard({ pagetype: 'labtest' });
  changeProps({ patientName: 'Liza' });
  expect(screen.queryByText(/Liza/)).toBeNull();
  changeProps({ orderid: 'o' });
  expect(screen.getByRole('button', { name: 'View Lab Booking' })).toBeVisible();
});

it('lets the patient book a lab test again after a cancelled booking, and then opens the new booking', async () => {
  const account = await signIn();
  const labRequest = await createLabRequest(account);
  const bookTest = () =>
    submitDiagnosticsForm(account.records.own, { partnercode: 'variro', files: [labRequest.uploadid] });
  const { orderid } = await bookTest();
  // The card keeps this first `orderid` to the end of the test, so the later button texts can't
  // come from new props.
  renderCard({ ...labRequest, pagetype: 'labtest', orderid });
  await sandbox.post(`/orders/${orderid}/status`, { status: -2 });
  await press('View Lab Booking');
  await screen.findByText('Cancellation Reason: Change of Mind');
  act(() => navigationRef.goBack());
  await screen.findByRole('button', { name: 'Book a Lab Test' });

  // The card must now open the second booking, although its own `orderid` still names the
  // cancelled one.
  const newOrder = await act(bookTest);
  await press('View Lab Booking');
  await waitForRoute('Flow__MedicineOrders/LabOrderDetails', { orderid: newOrder.orderid });
});

// The key holds whether there is a name, so the change from undefined to a name causes a render.
it('adds the doctor’s name to the title when the app has fetched the doctor', () => {
  const changeProps = renderCard({ doctorName: undefined });
  changeProps({ doctorName: 'Dr. Cruz' });
  expect(screen.getByText('Prescription from Dr. Cruz')).toBeVisible();
});
