import { control } from '@test/control';
import { newLabRequest } from '@test/labOrders';
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { press } from '@test/press';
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

const file = {
  uploadid: 'a.pdf',
  token: 'T',
  pagetype: 'prescription',
  titleHeader: 'Prescription',
  doctorName: 'Dr. Cruz',
};
const sample = {
  programid: '60ace280561db2b10b21a08d',
  shortname: 'Free sample',
  status: 'issued',
  issuedate: '2026-01-17T17:00:00Z',
};
const sensor = { programid: '64955dffa01dccef1b315d33', shortname: 'Sensor', status: 'issued' };
const selector = { source: 'Flow__Selectors/ItemSelector', primaryButtonText: 'Choose' };

/** Gives a way to change the card's properties. */
function show(given: FileCardProps) {
  let change = (_: FileCardProps) => {};
  openComponent(() => {
    const [later, setLater] = useState<FileCardProps>();
    change = setLater;
    return <FileCardV3 {...file} {...given} {...later} />;
  });
  return (later: FileCardProps) => act(() => change(later));
}

beforeEach(async () => {
  store.dispatch(System.SystemReset());
  await signIn();
});

it.each<[string, FileCardProps, RegExp]>([
  ['a prescription', {}, /CruzViewPress to Order/],
  ['a sample, by the Philippine day', { coupons: [sample] }, /Free sampleViewClaim Sample by February 1, 2026$/],
  ['hidden coupons', { coupons: [sample], hideCoupons: true }, /CruzViewPress to Order/],
  ['only the sensor programme', { coupons: [sensor] }, /CruzViewPress to Order/],
  ['a lab request', { pagetype: 'labtest' }, /Express LaneViewBook a Lab Test$/],
  ['a lab request with its result', { pagetype: 'labtest', labresultid: 'r', ...selector }, /Express Lane$/],
  ['a certificate', { pagetype: 'medicalcertificate' }, /Cruz$/],
  ['a certificate in the selector', { pagetype: 'medicalcertificate', ...selector }, /CruzViewChoose$/],
])('offers the step that fits %s', (_, given, words) => {
  show(given);
  expect(screen.getByRole('group')).toHaveTextContent(words);
});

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
])('with %j, %s opens %s', async (given, button, route, params) => {
  show(given);
  await press(button);
  await waitForRoute(route, params);
});

it('fills the basket once the guide has been seen', async () => {
  const { token } = (await signIn()).records.own;
  store.dispatch(System.updateSettings(getFinalKey('Order/Pharmacy'), '2026-01-01T00:00:00Z'));
  show(await control.post(`/records/${token}/files`, { kind: 'prescription' }));
  await press(/Press to Order/);
  await waitForRoute('Pharmacy/Basket');
});

it('hands a press to the selector, but not without a connection', async () => {
  const primaryOnPress = jest.fn();
  const change = show({ ...selector, primaryOnPress, viewDisabled: true, disablePrimaryButton: true });
  change({ patientName: 'Liza' });
  await press('Choose');
  expect(primaryOnPress.mock.calls[0][0]._getParamsPayload()).toMatchObject({ patientName: 'Liza' });
  expect(openRouteNames()).toEqual(['Start']);

  setSocketStatus('disconnected');
  await press('Choose');
  await waitForRoute('Modal__NoInternet');
  expect(primaryOnPress).toHaveBeenCalledTimes(1);
});

it('is drawn anew for a booking, but not for a name', () => {
  const change = show({ pagetype: 'labtest' });
  change({ patientName: 'Liza' });
  expect(screen.queryByText(/Liza/)).toBeNull();
  change({ orderid: 'o' });
  expect(screen.getByRole('button', { name: 'View Lab Booking' })).toBeVisible();
});

it('offers to book a lab request again once its booking was cancelled, until the next one', async () => {
  const account = await signIn();
  const request = await newLabRequest(account);
  const book = () => submitDiagnosticsForm(account.records.own, { partnercode: 'variro', files: [request.uploadid] });
  const { orderid } = await book();
  show({ ...request, pagetype: 'labtest', orderid });
  await control.post(`/orders/${orderid}/status`, { status: -2 });
  await press('View Lab Booking');
  await screen.findByText('Cancellation Reason: Change of Mind');
  act(() => navigationRef.goBack());
  await screen.findByRole('button', { name: 'Book a Lab Test' });

  const next = await act(book);
  await press('View Lab Booking');
  await waitForRoute('Flow__MedicineOrders/LabOrderDetails', { orderid: next.orderid });
});

it('completes its title once the doctor is known', () => {
  const change = show({ doctorName: undefined });
  change({ doctorName: 'Dr. Cruz' });
  expect(screen.getByText('Prescription from Dr. Cruz')).toBeVisible();
});
