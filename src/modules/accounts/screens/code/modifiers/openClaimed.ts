import { CommonActions } from '@react-navigation/native';

import type { RouteArgs } from '@/core/navigation/Route';
import { linkHandler, navigationRef } from '@/core/navigation/references';
import { retryOnOutage } from '@/core/reading/retry';
import { verifyAndGetTokenDetails } from '@/modules/queueTokens/service';

import type { OpenCodeScreen, OTPParams } from './BaseModifier';

/** The details usually come at once; nobody has to wait for them longer than this. */
const patience = 5000;

/** Fetches who the claimed record is about, and opens what the claim was for. */
export function openClaimed(
  screen: OpenCodeScreen,
  claimed: { token: string; accesstoken?: string },
  params: OTPParams,
) {
  screen.after(patience, screen.showExitButton);
  const fetch = () =>
    verifyAndGetTokenDetails(claimed).catch((failure) => {
      screen.showExitButton();
      throw failure;
    });
  retryOnOutage(fetch, screen.isOpen).then(
    ({ doctor }) => {
      const doctorID = doctor?.id;
      if (screen.isOpen() && doctorID && screen.leave()) open(params, doctorID);
    },
    () => {},
  );
}

function open({ returnURL, invitetoken, apptConfirmationToken }: OTPParams, doctorID: string) {
  if (returnURL) linkHandler.current(returnURL);
  else if (invitetoken) openScreen('FormScreen', { invitetoken, formType: 'BookingAppointment' });
  else if (apptConfirmationToken) {
    openScreen('Flow__Appointments/ApptConfirmationIntermediary', { apptConfirmationToken });
  } else openScreen('DoctorProfile', { doctorID, fromClaimScreen: true });
}

/** Goes back to the screen if it is open already. */
const openScreen = (...[name, params]: RouteArgs) =>
  navigationRef.dispatch(CommonActions.navigate(name, params, { merge: true, pop: true }));
