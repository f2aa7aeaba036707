import { rehydration, store } from '@/core/store/store';

import type { CallRecord, CallStatus } from './callRecord';

/** The connection of the video call, as the call layer last set it. */
export const callConnection: { current: 'CONNECTING' | 'CONNECTED' | 'DISCONNECTING' | 'DISCONNECTED' } = {
  current: 'DISCONNECTED',
};

export const hasNoActiveCall = () => callConnection.current === 'DISCONNECTED';

/** The connected call of a patient record, or of any when no token is given. */
export async function getActiveCall(token?: string, extraStatuses: CallStatus[] = []): Promise<CallRecord | null> {
  await rehydration();
  if (hasNoActiveCall()) return null;
  const counts = (call: CallRecord) =>
    call._STATUS === 'connected' || extraStatuses.some((status) => status === call._STATUS);
  const fits = (call: CallRecord) => (token ? call.token === token : Boolean(call.token));
  return store.getState().Call.calls.find((call) => counts(call) && fits(call)) ?? null;
}
