import { useContext } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { hideMessage, showError } from '@/core/snackbar/showMessage';

import { demoPrefix } from '../../constants';
import { type Road, ScreenNames } from '../../routeNames';
import { hmoBook } from '../../service';
import { HMODirectContext } from '../../tracker/HMODirectProvider';

function problemOf(reply?: { result?: number }): string {
  if (!reply) return 'Please try again';
  return reply.result === -1 || reply.result === -3
    ? `Unable to book a consultation (${reply.result})`
    : 'Unknown error has occurred';
}

/** Takes one place in a doctor's queue, and puts the waiting screen in this one's place. */
export function useJoinQueue({ partnercode, demo }: Road) {
  const tracker = useContext(HMODirectContext);
  const ownScreen = useOwnScreen();
  const wait = (requestToken: string) => {
    tracker.focus(partnercode, requestToken);
    ownScreen.replace(ScreenNames.waitingScreen, { partnercode, demo });
  };
  const press = useAsyncAction(async (memberid: string, usertag: string) => {
    if (demo) return wait(demoPrefix + partnercode);
    hideMessage();
    const reply = await hmoBook({ memberid, partnercode, usertag }).catch(() => undefined);
    if (reply?.result === 1 && reply.requesttoken) wait(reply.requesttoken);
    else showError(problemOf(reply));
  });
  usePreventLeaving(press[1]);
  return press;
}
