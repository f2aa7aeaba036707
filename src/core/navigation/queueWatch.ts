import { store } from '@/core/store/store';

import { navigateChecker } from './queue';
import { navigationRef } from './references';

/** Changes that come within this time lead to one look at the queue. */
const delay = 300;

/** Looks at the queue after every change that may let an entry go on: a new entry, a consent, a sign-in, the start. */
export function watchQueue(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let seen = relevant();

  const checkSoon = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      const { Navigation, DoctorPatientsList } = store.getState();
      navigateChecker(Navigation.queue, DoctorPatientsList.consents);
    }, delay);
  };
  const stopStore = store.subscribe(() => {
    const present = relevant();
    if (present.every((value, index) => value === seen[index])) return;
    seen = present;
    checkSoon();
  });
  const stopContainer = navigationRef.addListener('ready', checkSoon);
  // Something may have waited for a call to ring out.
  const stopScreens = navigationRef.addListener('state', checkSoon);
  checkSoon();

  return () => {
    clearTimeout(timer);
    stopStore();
    stopContainer();
    stopScreens();
  };
}

function relevant() {
  const { Navigation, DoctorPatientsList, Account } = store.getState();
  return [Navigation.queue, DoctorPatientsList.consents, Account.accessToken];
}
