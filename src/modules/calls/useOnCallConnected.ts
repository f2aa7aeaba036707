import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { CALL_CONSTANTS } from '@/core/navigation/callRecord';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';

type Options = {
  /** `callToken` identifies the call's patient record. */
  isExpectedCall: (callToken: string, state: RootState) => boolean;
  onConnected: () => void;
};

/** For screens that tell the patient to wait for a doctor's call. */
export function useOnCallConnected({ isExpectedCall, onConnected }: Options): void {
  const hasJoinedCall = useAppSelector((state) =>
    state.Call.calls.some(({ token, _STATUS }) => {
      if (!token || _STATUS !== CALL_CONSTANTS.CONNECTED) return false;
      return isExpectedCall(token, state);
    }),
  );
  useOnBecomingTrue(hasJoinedCall, onConnected);
}
