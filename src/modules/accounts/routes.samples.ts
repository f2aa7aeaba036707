import type { RouteSamples } from '@test/phone/RouteSamples';

import { restore } from '@/core/store/restore';
import { store } from '@/core/store/store';

/** Adds a patient record that was saved by an older version of the app. Returns its token. */
function restoreOldRecord() {
  const savedSystem = {
    tokenDataSave: { old: { doctor: 'd', patient: 'p' } },
    doctorsSave: { d: { name: 'Dr. Carmen Manalo' } },
    patientsSave: { p: { name: 'Nena Abad' } },
  };
  store.dispatch(restore({ System: savedSystem }));
  return 'old';
}

export const samples: RouteSamples = {
  'Flow__Accounts/ClaimTokenProfile': () => ({ token: restoreOldRecord() }),
  'Flow__Accounts/ClaimTokensDoctorScreen': () => ({ doctorID: 'd', unclaimedProfiles: [restoreOldRecord()] }),
};
