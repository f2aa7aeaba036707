import { rehydration, store } from '@/core/store/store';

import type { CallRecord, CallStatus } from './callRecord';

/** The connection status of the video call. `VideoCall` updates it. */
export const callConnection: { current: 'CONNECTING' | 'CONNECTED' | 'DISCONNECTING' | 'DISCONNECTED' } = {
  current: 'DISCONNECTED',
};

export const hasNoActiveCall = () => callConnection.current === 'DISCONNECTED';

/**
 * Returns the active call of the patient record with this token, or of any patient record if there is no token. A call
 * is active if its status is "connected" or one of the `extraStatuses`. Without a video connection, no call is active.
 */
export async function getActiveCall(token?: string, extraStatuses: CallStatus[] = []): Promise<CallRecord | null> {
  // Wait until the saved state has been loaded, because it contains the calls.
  await rehydration();
  const hasVideoConnection = callConnection.current !== 'DISCONNECTED';
  if (!hasVideoConnection) return null;
  const activeStatuses: (CallStatus | undefined)[] = ['connected', ...extraStatuses];
  const isActive = (call: CallRecord) => activeStatuses.includes(call._STATUS);
  const hasRequestedToken = (call: CallRecord) => (token ? call.token === token : Boolean(call.token));
  return store.getState().Call.calls.find((call) => isActive(call) && hasRequestedToken(call)) ?? null;
}
