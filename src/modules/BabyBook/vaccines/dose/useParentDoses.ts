import { useMemo, useSyncExternalStore } from 'react';

import { ObservableValue } from '@/core/contextStore';
import { runInOrder } from '@/core/requests/runInOrder';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import type { ParentDose } from '@/modules/healthRecords/schemas';
import { BabyBookService, type DoseBody } from '@/modules/healthRecords/service';
import { withDose } from '@/modules/healthRecords/vaccines/doses';

type Choice = DoseBody & { hasFailed?: boolean };

/** By the child's record, what a parent has chosen and isn't saved: also once the screen was left and opened again. */
const unsaved = new ObservableValue<Record<string, Choice[]>>({});

/** The choice stands from the press on, and can be saved again where that has failed. Tells whether it was saved. */
export async function saveDose(choice: DoseBody): Promise<boolean> {
  const { token, immunizationid, doseno, type } = choice;
  const change = (next: (choices: Choice[]) => Choice[]) =>
    unsaved.set({ ...unsaved.value, [token]: next(unsaved.value[token] ?? []) });

  change((others) => withDose(others, choice));
  const save = () => BabyBookService.setPatientImmunization(choice);
  const isSaved = await runInOrder([token, immunizationid, doseno, type].join(), save).then(Boolean, () => false);
  const rest = isSaved ? [] : [{ ...choice, hasFailed: true }];
  change((known) => known.flatMap((one) => (one === choice ? rest : one)));
  return isSaved;
}

/** The selected baby's doses as a parent has marked them. A failed choice counts only in the dose's sheet. */
export function useParentDoses(token: string) {
  const stored = useAppSelector((state) => state.BabyBook.patientImmunizationData);
  const choices = useSyncExternalStore(unsaved.subscribe, unsaved.getState)[token] ?? EMPTY_VALUES.array;
  const marks = useMemo(
    () => choices.filter(({ hasFailed }) => !hasFailed).reduce<ParentDose[]>(withDose, stored),
    [choices, stored],
  );
  return { choices, marks };
}
