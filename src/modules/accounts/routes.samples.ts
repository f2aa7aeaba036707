import type { RouteSamples } from '@test/phone/RouteSamples';

import { restore } from '@/core/store/restore';
import { store } from '@/core/store/store';

/** A record that an older version of the app left on the phone. */
function leaveRecord() {
  const saved = {
    tokenDataSave: { old: { doctor: 'd', patient: 'p' } },
    doctorsSave: { d: { name: 'Dr. Carmen Manalo' } },
    patientsSave: { p: { name: 'Nena Abad' } },
  };
  store.dispatch(restore({ System: saved }));
  return 'old';
}

export const samples: RouteSamples = {
  'Flow__Accounts/ClaimTokenProfile': () => ({ token: leaveRecord() }),
  'Flow__Accounts/ClaimTokensDoctorScreen': () => ({ doctorID: 'd', unclaimedProfiles: [leaveRecord()] }),
};
