import { CommonActions } from '@react-navigation/native';

import type { RouteArgs } from '@/core/navigation/Route';
import { linkHandler, navigationRef } from '@/core/navigation/references';
import { retryOnOutage } from '@/core/reading/retry';
import { verifyAndGetTokenDetails } from '@/modules/queueTokens/service';

import type { CodeScreenActions, OTPParams } from './BaseModifier';

/** If fetching the details takes longer than this, an exit button appears. */
const exitButtonDelayMs = 5000;

/** Fetches the details of a patient record that was added to the account, and then opens the next screen. */
export function openNextScreen(
  screen: CodeScreenActions,
  claimedRecord: { token: string; accesstoken?: string },
  params: OTPParams,
) {
  screen.runAfter(exitButtonDelayMs, screen.showExitButton);
  const fetchDetails = () =>
    verifyAndGetTokenDetails(claimedRecord).catch((failure) => {
      screen.showExitButton();
      throw failure;
    });
  retryOnOutage(fetchDetails, screen.isOpen).then(
    ({ doctor }) => {
      const doctorID = doctor?.id;
      if (!screen.isOpen() || !doctorID) return;
      const hasLeftScreen = screen.leave();
      if (hasLeftScreen) openRequestedScreen(params, doctorID);
    },
    () => {
      // Ignore the error: the patient can leave with the exit button.
    },
  );
}

function openRequestedScreen({ returnURL, invitetoken, apptConfirmationToken }: OTPParams, doctorID: string) {
  if (returnURL) {
    const openLink = linkHandler.current;
    openLink(returnURL);
  } else if (invitetoken) {
    openScreen('FormScreen', { invitetoken, formType: 'BookingAppointment' });
  } else if (apptConfirmationToken) {
    openScreen('Flow__Appointments/ApptConfirmationIntermediary', { apptConfirmationToken });
  } else {
    openScreen('DoctorProfile', { doctorID, fromClaimScreen: true });
  }
}

/** Opens a screen, or returns to the screen if it is already open. */
const openScreen = (...[name, params]: RouteArgs) =>
  navigationRef.dispatch(CommonActions.navigate(name, params, { merge: true, pop: true }));
