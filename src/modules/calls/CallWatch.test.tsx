import { installFakeClock } from '@test/clock';
import { consultNow } from '@test/consultNow';
import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { getAppointmentRequests } from '@/modules/appointments/lists';
import { hmoBook } from '@/modules/HMODirect/service';
import { getODBookings } from '@/modules/onDemand/service';

import { CallWatch } from './CallWatch';

/** Each asks for a doctor, and gives what has the doctor accept: that tells of the new patient's record. */
const requests = {
  async 'an insurer’s queue'() {
    await hmoBook({ partnercode: 'zirarira', memberid: 'M5550150', usertag: 'zirarira-cardiology' });
    const [request] = await getAppointmentRequests();
    return () => control.post<{ token: string }>(`/appointments/${request?.requestid}/accept`);
  },
  async 'a consultation right now'() {
    const id = await consultNow();
    await control.post(`/payments/bill-${id}/pay`);
    await getODBookings();
    return async () => (await control.post<{ session: [{ token: string }] }>(`/ondemand/${id}/accept`)).session[0];
  },
};

it.each(Object.entries(requests))('rings for who waits in %s, though nobody told of the record', async (_, ask) => {
  store.dispatch(ActionCreators.System.SystemReset());
  await signIn({ partnerhmo: { zirarira: ['M5550150'] } });
  const accept = await ask();
  const clock = installFakeClock();
  // Neither a screen nor the live connection asks for anything here.
  render(<CallWatch>{null}</CallWatch>, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
  await waitFor(() => expect(store.getState().Call.sessionsListLastUpdated.all).toBeDefined());
  const { token } = await accept();
  await control.post(`/sessions/${token}`);
  await clock.advance(15_000);
  await waitFor(() => expect(store.getState().Call.calls).toMatchObject([{ token, _STATUS: 'ringing' }]));
});
