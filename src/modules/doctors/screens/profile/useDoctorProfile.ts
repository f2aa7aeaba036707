import { useEffect, useEffectEvent, useState } from 'react';

import { useNewest } from '@/core/hooks/useNewest';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { isOutage } from '@/core/requests/RequestFailure';
import { tellError } from '@/core/snackbar/tell';
import { findEAS } from '@/modules/directory/provider/lookups';
import type { DirectoryDoctor, EarliestClinicSchedule } from '@/modules/directory/types';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import type { DoctorDetails } from '@/modules/queueTokens/types';

/** Fetches what the directory's record lacks. The profile of a doctor who takes no bookings gives way to a notice. */
export function useDoctorProfile({ usertag = '', professional }: DirectoryDoctor) {
  const ownScreen = useOwnScreen();
  const stillOpen = useStillOpen();
  const ask = useNewest();
  const today = usePhilippineDay();
  const [details, setDetails] = useState<DoctorDetails>();
  const [earliest, setEarliest] = useState<{ eas?: EarliestClinicSchedule }>();

  const setAsBadProfile = useEffectEvent(() =>
    ownScreen.replace('Modal__InactiveDoctor', { specializations: professional?.specialty }),
  );
  const giveUp = useEffectEvent(() => {
    ownScreen.close();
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
