import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { CALL_CONSTANTS } from '@/core/navigation/callRecord';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';

/**
 * Runs the task when the patient has joined a call. For screens that tell the patient to wait for a doctor's call.
 * `isExpectedCall` gets the token of the call's patient record, and returns whether the screen waits for this call.
 */
export function useOnCallConnected(
  isExpectedCall: (token: string, state: RootState) => boolean,
  task: () => void,
): void {
  const hasJoinedCall = useAppSelector((state) =>
    state.Call.calls.some(({ token, _STATUS }) => {
      if (!token || _STATUS !== CALL_CONSTANTS.CONNECTED) return false;
      return isExpectedCall(token, state);
    }),
  );
  useOnBecomingTrue(hasJoinedCall, task);
}
