import { answerCaptcha } from '@test/answerCaptcha';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { getAllInvites } from '@/modules/appointments/invites';

import { ScreenNames } from '../../routeNames';
import { createInviteSummary } from './createInviteSummary';

async function createInvite(recordName: 'own' | 'linked', pesos = 600) {
  const { accountid, records } = await signIn();
  const { token, usertag } = records[recordName];
  const { invitetoken } = await sandbox.post<{ invitetoken: string }>(`/accounts/${accountid}/invites/${token}`, {
    pesos,
  });
  return { invitetoken, token, usertag };
}

it('can be ignored and reconsidered, and opens the booking form', async () => {
  const { invitetoken, usertag } = await createInvite('own');
  await getAllInvites();
  openRoute(ScreenNames.BookingInvite, { invitetoken });
  await screen.findByText('₱650.00');
  await sandbox.addFault({ path: '/api/invites/invitation/', method: 'POST', status: 500, times: 1 });
  await press('Ignore Invitation');
  await screen.findByText('An unknown error occurred.');
  await waitFor(() =>
    expect(screen.getByRole('button', { name: 'Ignore Invitation' })).not.toHaveAttribute('aria-busy'),
  );
  await press('Ignore Invitation');
  await waitForRoute('Start');

  await goTo(ScreenNames.BookingInvite, { invitetoken });
  await press('Reconsider Invitation');
  await screen.findByRole('button', { name: 'Ignore Invitation' });
  await press('Proceed to Book');
  await waitForRoute('FormScreen', { formType: 'BookingAppointment', usertag, invitetoken });
});

it('requires a claim of the patient record before the booking, with a new captcha for each attempt', async () => {
  const { invitetoken, token } = await createInvite('linked');
  store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(token));
  openRoute(ScreenNames.BookingInvite, { invitetoken });
  await press('Proceed to Book');
  await answerCaptcha('cancel');
  await waitForRoute(ScreenNames.BookingInvite);
  await press('Proceed to Book');
  await answerCaptcha();
  await waitForRoute('OTPScreen', { type: 'claim', token, invitetoken });
});

it('requires no claim if the account already has the patient record, even if the account loads slowly', async () => {
  const { invitetoken, usertag } = await createInvite('own');
  const accessToken = store.getState().Account.accessToken;
  act(() => store.dispatch(ActionCreators.Account.logout()));
  act(() => store.dispatch(ActionCreators.Account.updateAccessToken(accessToken)));
  await sandbox.addFault({ path: '/api/patient/account', status: 500, times: 99 });
  openRoute(ScreenNames.BookingInvite, { invitetoken });
  await press('Proceed to Book');
  await sandbox.delete('/faults');
  await waitForRoute('FormScreen', { usertag, invitetoken });
});

it('is unavailable if the fees of the clinic can’t be found', async () => {
  const { invitetoken, usertag } = await createInvite('own', 0);
  await sandbox.addFault({ path: `/api/doctor/${usertag}`, status: 404 });
  openRoute(ScreenNames.BookingInvite, { invitetoken });
  await screen.findByText(/no longer available/);
  await press('Book Now');
  await waitForRoute('FormScreen', { usertag, invitetoken: undefined });
});

const fees = [{ subtotal: 300, service_charge: 30, feetype: 1 }];
const baseInvite = {
  invitetoken: 'i',
  ignore: false,
  status: 0,
  clinicid: 1,
  matchtype: 'new',
  virtualconsult: true,
  fees,
};
const clinic = { clinicid: '1', name: '', visible: true, virtual: true, onsite: false, schedule: [] };
const clinicFees = { OnlineNewPxBookingFee: 500, ServiceChargeOnlineNewPxBooking: 50, OnlinePaywallEnabled: true };
const doctor = { clinics: [{ ...clinic, ...clinicFees }] };

it.each([
  [{ invitefeetype: 1 }, 500, 50],
  [{ invitefeetype: 1, fees: [] }, 500, 50],
  [{ invitefeetype: 2 }, 300, 30],
  [{ invitefeetype: 2, displayfees: { fee: 400, servicecharge: 0 } }, 400, 0],
])('shows the total amount of an invitation with %j', (fields, subtotal, service_charge) => {
  expect(createInviteSummary({ ...baseInvite, ...fields }, doctor)?.checkoutTransaction).toEqual({
    total_amount: { value: subtotal + service_charge, breakdown: { subtotal, service_charge } },
  });
});

it('shows no total amount if the fee of the invitation is unknown', () => {
  const summary = createInviteSummary({ ...baseInvite, invitefeetype: 2, displayfees: { servicecharge: 50 } }, doctor);
  expect(summary?.checkoutTransaction?.total_amount?.value).toBeUndefined();
});

it.each([{ status: 1 }, { status: 5 }, { expirydate: '2020-01-01T00:00:00Z' }, { invitefeetype: 1, clinicid: 2 }])(
  'is unavailable if it is closed or its clinic is unknown: %j',
  (fields) => expect(createInviteSummary({ ...baseInvite, ...fields }, doctor)).toBeUndefined(),
);

it('shows the clinic only for a consultation in person', () => {
  const invite = { ...baseInvite, virtualconsult: false, clinicname: 'Salcedo', invitefeetype: 1 };
  expect(createInviteSummary(invite, doctor)?.data.clinicname).toBe('Salcedo');
  expect(createInviteSummary({ ...invite, virtualconsult: true }, doctor)?.data.clinicname).toBeUndefined();
});
