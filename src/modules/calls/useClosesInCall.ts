import { useEachTime } from '@/core/hooks/useEachTime';
import { CALL_CONSTANTS } from '@/core/navigation/callRecord';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';

/**
 * For a screen that promises a doctor's call: it closes under that call, once the patient is in it. `isPromised` tells
 * whether it is the one, by its patient record.
 */
export function useClosesInCall(isPromised: (token: string, state: RootState) => boolean): void {
  const isInCall = useAppSelector((state) =>
    state.Call.calls.some(
      ({ token, _STATUS }) => !!token && _STATUS === CALL_CONSTANTS.CONNECTED && isPromised(token, state),
    ),
  );
  useEachTime(isInCall, useOwnScreen().close);
}
