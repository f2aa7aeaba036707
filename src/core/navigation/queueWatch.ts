import { store } from '@/core/store/store';

import { navigateChecker } from './queue';
import { navigationRef } from './references';

const debounceMilliseconds = 300;

/** Checks the navigation queue after each change that could allow a waiting route to open. Returns a stop function. */
export function watchNavigationQueue(): () => void {
  let checkTimer: ReturnType<typeof setTimeout> | undefined;
  let previousValues = getWatchedValues();

  const scheduleCheck = () => {
    clearTimeout(checkTimer);
    checkTimer = setTimeout(checkQueue, debounceMilliseconds);
  };
  const unsubscribeFromStore = store.subscribe(() => {
    const currentValues = getWatchedValues();
    const isUnchanged = currentValues.every((value, index) => value === previousValues[index]);
    if (isUnchanged) return;
    previousValues = currentValues;
    scheduleCheck();
  });
  const removeReadyListener = navigationRef.addListener('ready', scheduleCheck);
  // Queued routes wait while the incoming-call screen is open, so check again when the open screens change.
  const removeStateListener = navigationRef.addListener('state', scheduleCheck);
  scheduleCheck();

  return () => {
    clearTimeout(checkTimer);
    unsubscribeFromStore();
    removeReadyListener();
    removeStateListener();
  };
}

/** Returns the parts of the store that decide whether a queued route can open. */
function getWatchedValues() {
  const { Navigation, DoctorPatientsList, Account } = store.getState();
  return [Navigation.queue, DoctorPatientsList.consents, Account.accessToken];
}

function checkQueue(): void {
  const { Navigation, DoctorPatientsList } = store.getState();
  navigateChecker(Navigation.queue, DoctorPatientsList.consents);
}
