import { useMemo, useSyncExternalStore } from 'react';

import { ObservableValue } from '@/core/contextStore';
import { runInOrder } from '@/core/requests/runInOrder';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import type { ParentDose } from '@/modules/healthRecords/schemas';
import { BabyBookService, type DoseBody } from '@/modules/healthRecords/service';
import { addOrReplaceDose } from '@/modules/healthRecords/vaccines/doses';

type UnsavedDose = DoseBody & { hasFailed?: boolean };

/**
 * Unsaved changes to doses, by the token of the baby's patient record. They are stored outside of the component, so
 * that they remain if the user closes the screen and opens it again.
 */
const unsavedDosesStore = new ObservableValue<Record<string, UnsavedDose[]>>({});

function updateUnsavedDoses(token: string, update: (doses: UnsavedDose[]) => UnsavedDose[]) {
  const previousDoses = unsavedDosesStore.value[token] ?? [];
  unsavedDosesStore.set({ ...unsavedDosesStore.value, [token]: update(previousDoses) });
}

/**
 * Saves a dose, and returns whether that succeeded. After an error, the dose stays in `unsavedDosesStore`, so that the
 * user can try to save it again.
 */
export async function saveDose(dose: DoseBody): Promise<boolean> {
  const { token, immunizationid, doseno, type } = dose;
  // Store the dose before sending it, so that the screens show the new status immediately.
  updateUnsavedDoses(token, (otherDoses) => addOrReplaceDose(otherDoses, dose));

  const sendRequest = () => BabyBookService.setPatientImmunization(dose);
  const doseKey = [token, immunizationid, doseno, type].join();
  const isSaved = await runInOrder(doseKey, sendRequest).then(
    () => true,
    () => false,
  );

  updateUnsavedDoses(token, (unsavedDoses) => {
    // If the user has changed the dose again during the request, the list contains another object, which must stay.
    const isSentDose = (unsavedDose: UnsavedDose) => unsavedDose === dose;
    if (isSaved) return unsavedDoses.filter((unsavedDose) => !isSentDose(unsavedDose));
    // `parentDoses` leaves out failed doses, so the vaccine history shows the previous status again.
    const failedDose = { ...dose, hasFailed: true };
    return unsavedDoses.map((unsavedDose) => (isSentDose(unsavedDose) ? failedDose : unsavedDose));
  });
  return isSaved;
}

/**
 * Returns the doses that the parents have marked as taken or skipped. `parentDoses` includes the changes that are being
 * saved, and `unsavedDoses` also contains the changes that could not be saved. The token must belong to the selected
 * baby, because the store only contains that baby's saved doses.
 */
export function useParentDoses(token: string) {
  const savedDoses = useAppSelector((state) => state.BabyBook.patientImmunizationData);
  const unsavedDosesByToken = useSyncExternalStore(unsavedDosesStore.subscribe, unsavedDosesStore.getState);
  const unsavedDoses = unsavedDosesByToken[token] ?? EMPTY_VALUES.array;
  const parentDoses = useMemo(() => {
    const dosesBeingSaved = unsavedDoses.filter(({ hasFailed }) => !hasFailed);
    let currentDoses = savedDoses;
    for (const dose of dosesBeingSaved) currentDoses = addOrReplaceDose<ParentDose>(currentDoses, dose);
    return currentDoses;
  }, [unsavedDoses, savedDoses]);
  return { unsavedDoses, parentDoses };
}
