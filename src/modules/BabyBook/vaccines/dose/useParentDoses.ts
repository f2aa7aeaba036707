import { useMemo, useSyncExternalStore } from 'react';

import { ObservableValue } from '@/core/contextStore';
import { runInOrder } from '@/core/requests/runInOrder';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import type { ParentEnteredDose } from '@/modules/healthRecords/schemas';
import { BabyBookService, type DoseBody } from '@/modules/healthRecords/service';
import { addOrReplaceDose } from '@/modules/healthRecords/vaccines/doses';

type UnsavedDose = DoseBody & { hasFailed?: boolean };

/** The unsaved doses, by patient record token. They remain when the user closes the screen. */
const unsavedDosesStore = new ObservableValue<Record<string, UnsavedDose[]>>({});

function updateUnsavedDoses(token: string, update: (doses: UnsavedDose[]) => UnsavedDose[]) {
  const previousDoses = unsavedDosesStore.value[token] ?? [];
  unsavedDosesStore.set({ ...unsavedDosesStore.value, [token]: update(previousDoses) });
}

/**
 * Returns whether the dose was saved. After an error, the dose stays in `unsavedDosesStore`, so that the user can try
 * again.
 */
export async function saveDose(dose: DoseBody): Promise<boolean> {
  const { token, immunizationid, doseno, type } = dose;
  // Store the dose before sending it, so that the screens show the new status immediately.
  updateUnsavedDoses(token, (unsavedDoses) => addOrReplaceDose(unsavedDoses, dose));

  const sendRequest = () => BabyBookService.setPatientImmunization(dose);
  const doseKey = [token, immunizationid, doseno, type].join();
  const isSaved = await runInOrder(doseKey, sendRequest).then(
    () => true,
    () => false,
  );

  updateUnsavedDoses(token, (unsavedDoses) => {
    // The list contains the object `dose` itself, unless the user has changed this dose again during the request.
    const isSentDose = (unsavedDose: UnsavedDose) => unsavedDose === dose;
    if (isSaved) return unsavedDoses.filter((unsavedDose) => !isSentDose(unsavedDose));
    const failedDose = { ...dose, hasFailed: true };
    return unsavedDoses.map((unsavedDose) => (isSentDose(unsavedDose) ? failedDose : unsavedDose));
  });
  return isSaved;
}

/**
 * Returns the baby's vaccine doses that the parents have entered themselves. `parentDoses` leaves out the changes that
 * could not be saved.
 */
export function useParentDoses(token: string) {
  // The store only contains the doses of the selected baby, so `token` has to belong to this baby.
  const savedDoses = useAppSelector((state) => state.BabyBook.patientImmunizationData);
  const unsavedDosesByToken = useSyncExternalStore(unsavedDosesStore.subscribe, unsavedDosesStore.getState);
  const unsavedDoses = unsavedDosesByToken[token] ?? EMPTY_VALUES.array;
  const parentDoses = useMemo(() => {
    const dosesBeingSaved = unsavedDoses.filter(({ hasFailed }) => !hasFailed);
    let currentDoses = savedDoses;
    for (const dose of dosesBeingSaved) currentDoses = addOrReplaceDose<ParentEnteredDose>(currentDoses, dose);
    return currentDoses;
  }, [unsavedDoses, savedDoses]);
  return { unsavedDoses, parentDoses };
}
