import { installFakeClock } from '@test/clock';
import { consultNow } from '@test/consultNow';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { getAppointmentRequests } from '@/modules/appointments/lists';
import { hmoBook } from '@/modules/HMODirect/service';
import { getODBookings } from '@/modules/onDemand/service';

import { CallWatch } from './CallWatch';

type AcceptRequest = () => Promise<{ token: string }>;

async function joinInsurerQueue(): Promise<AcceptRequest> {
  await hmoBook({ partnercode: 'zirarira', memberid: 'M5550150', usertag: 'zirarira-cardiology' });
  const [appointmentRequest] = await getAppointmentRequests();
  return () => sandbox.post<{ token: string }>(`/appointments/${appointmentRequest?.requestid}/accept`);
}

async function requestConsultationNow(): Promise<AcceptRequest> {
  const id = await consultNow();
  await sandbox.post(`/payments/bill-${id}/pay`);
  await getODBookings();
  return async () => {
    const booking = await sandbox.post<{ session: [{ token: string }] }>(`/ondemand/${id}/accept`);
    return booking.session[0];
  };
}

it.each([
  { description: 'a request in an insurer’s queue', sendRequest: joinInsurerQueue },
  { description: 'a request for a consultation now', sendRequest: requestConsultationNow },
])(
  'rings after a doctor has accepted $description, although no event announces the new record',
  async ({ sendRequest }) => {
    store.dispatch(ActionCreators.System.SystemReset());
    await signIn({ partnerhmo: { zirarira: ['M5550150'] } });
    const acceptRequest = await sendRequest();
    const clock = installFakeClock();
    // There are no other screens and no socket, so only `CallWatch` can find the call.
    render(<CallWatch>{null}</CallWatch>, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
    await waitFor(() => expect(store.getState().Call.sessionsListLastUpdated.all).toBeDefined());
    const { token } = await acceptRequest();
    await sandbox.post(`/sessions/${token}`);
    await clock.advance(15_000);
    await waitFor(() => expect(store.getState().Call.calls).toMatchObject([{ token, _STATUS: 'ringing' }]));
  },
);
