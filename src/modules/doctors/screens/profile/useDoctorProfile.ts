import { CommonActions, type NavigationAction, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useNewest } from '@/core/hooks/useNewest';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { StackActions } from '@/core/navigation/StackActions';
import { isOutage } from '@/core/requests/RequestFailure';
import { tellError } from '@/core/snackbar/tell';
import { findEAS } from '@/modules/directory/provider/lookups';
import type { DirectoryDoctor, EarliestClinicSchedule } from '@/modules/directory/types';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import type { DoctorDetails } from '@/modules/queueTokens/types';

/** Fetches what the directory's record lacks. The profile of a doctor who takes no bookings gives way to a notice. */
export function useDoctorProfile({ usertag = '', professional }: DirectoryDoctor) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const stillOpen = useStillOpen();
  const ask = useNewest();
  const today = usePhilippineDay();
  const [details, setDetails] = useState<DoctorDetails>();
  const [earliest, setEarliest] = useState<{ eas?: EarliestClinicSchedule }>();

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

  // biome-ignore lint/correctness/useExhaustiveDependencies: each day has its own earliest schedule
  useEffect(() => {
    const isNewest = ask();
    if (details) void findEAS(usertag).then((eas) => isNewest() && setEarliest({ eas }));
  }, [details, ask, usertag, today]);

  return { details, earliest };
}
