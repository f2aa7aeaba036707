import { useContext } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { hideMessage, showError } from '@/core/snackbar/showMessage';

import { demoPrefix } from '../../constants';
import { type QueueParams, ScreenNames } from '../../routeNames';
import { hmoBook } from '../../service';
import { HMODirectContext } from '../../tracker/HMODirectProvider';

function getErrorMessage(response?: { result?: number }): string {
  if (!response) return 'Please try again';
  const { result } = response;
  const isKnownRejection = result === -1 || result === -3;
  return isKnownRejection ? `Unable to book a consultation (${result})` : 'Unknown error has occurred';
}

export function useJoinQueue({ partnercode, demo }: QueueParams) {
  const queueTracker = useContext(HMODirectContext);
  const screenActions = useScreenActions();
  const openWaitingScreen = (requestToken: string) => {
    queueTracker.setCurrentRequest(partnercode, requestToken);
    screenActions.replace(ScreenNames.waitingScreen, { partnercode, demo });
  };
  const [joinQueue, isJoining] = useAsyncAction(async (memberid: string, doctorUsertag: string) => {
    if (demo) {
      const demoRequestToken = demoPrefix + partnercode;
      return openWaitingScreen(demoRequestToken);
    }
    // Hide the error message of the previous attempt.
    hideMessage();
    const booking = { memberid, partnercode, usertag: doctorUsertag };
    const response = await hmoBook(booking).catch(() => undefined);
    const requestToken = response?.result === 1 ? response.requesttoken : undefined;
    if (requestToken) openWaitingScreen(requestToken);
    else showError(getErrorMessage(response));
  });
  usePreventLeaving(isJoining);
  return { joinQueue, isJoining };
}
