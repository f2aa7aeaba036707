import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { CALL_CONSTANTS } from '@/core/navigation/callRecord';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';

/**
 * For what promises a doctor's call: runs the task once the patient is in that call. `isPromised` tells whether it is
 * the one, by its patient record.
 */
export function useOnCallConnected(isPromised: (token: string, state: RootState) => boolean, task: () => void): void {
  const isInCall = useAppSelector((state) =>
    state.Call.calls.some(
      ({ token, _STATUS }) => !!token && _STATUS === CALL_CONSTANTS.CONNECTED && isPromised(token, state),
    ),
  );
  useOnBecomingTrue(isInCall, task);
}
