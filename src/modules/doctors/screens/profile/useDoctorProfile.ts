import { CommonActions, type NavigationAction, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useStillOpen } from '@/core/hooks/useStillOpen';
import { StackActions } from '@/core/navigation/StackActions';
import { isOutage } from '@/core/requests/RequestFailure';
import { tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { getEASData } from '@/modules/directory/doctorTexts';
import { DirectoryData } from '@/modules/directory/provider/DirectoryData';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import type { DoctorDetails } from '@/modules/queueTokens/types';

/** Fetches what the directory's record lacks. The profile of a doctor who takes no bookings gives way to a notice. */
export function useDoctorProfile({ usertag = '', professional, provider }: DirectoryDoctor) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const stillOpen = useStillOpen();
  const findEAS = DirectoryData.useValue(({ func__findEAS }) => func__findEAS);
  const eas = DirectoryData.useValue(({ data }) => data.eas[usertag]);
  const [details, setDetails] = useState<DoctorDetails>();
  const [isEASReady, setEASReady] = useState(false);

  // Aimed at this screen, since another one may lie above it by now.
  const leave = (action: NavigationAction) =>
    navigation.dispatch({ ...action, source: key, target: navigation.getState()?.key });
  const setAsBadProfile = useEffectEvent(() =>
    leave(StackActions.replace('Modal__InactiveDoctor', { specializations: professional?.specialty })),
  );
  const giveUp = useEffectEvent(() => {
    leave(CommonActions.goBack());
    const message = 'Failed to load doctor profile. Please try again later.';
    tellError(message, { fallbackToRoot: true });
  });

  useEffect(() => {
    getDoctorDetails({
      doctorTag: usertag,
      success(found) {
        if (!stillOpen()) return;
        if (found.bookable === false) setAsBadProfile();
        else setDetails(found);
      },
      catch(failure) {
        if (!stillOpen()) return;
        if (isOutage(failure)) giveUp();
        else setAsBadProfile();
      },
    });
  }, [usertag, stillOpen]);

  useEffect(() => {
    if (details) findEAS(usertag, () => setEASReady(true));
  }, [details, findEAS, usertag]);

  return { details, earliest: isEASReady ? getEASData(eas, store.getState().Time.delta, provider) : undefined };
}
