import { useMemo, useRef, useState } from 'react';

import type { ParentDose } from '@/modules/healthRecords/replies';
import { BabyBookService, type DoseBody } from '@/modules/healthRecords/service';
import { withDose } from '@/modules/healthRecords/vaccines/doses';

type Choice = DoseBody & { hasFailed?: boolean };

export type DoseChoices = ReturnType<typeof useDoseChoices>;

/** What the parent has chosen for a dose stands from the press on, and can be saved again where that has failed. */
export function useDoseChoices(token: string, stored: ParentDose[]) {
  const [all, setAll] = useState<Choice[]>([]);
  const underWay = useRef(new Map<string, Promise<unknown>>());

  /** Tells whether it was saved. */
  async function save(choice: DoseBody): Promise<boolean> {
    setAll((others) => withDose(others, choice));
    // One after another, so that of two choices for a dose the last one holds.
    const dose = [choice.token, choice.immunizationid, choice.doseno, choice.type].join();
    const before = Promise.resolve(underWay.current.get(dose));
    const saving = before.then(() => BabyBookService.setPatientImmunization(choice));
    const isSaved = saving.then(Boolean, () => false);
    underWay.current.set(dose, isSaved);
    const rest = (await isSaved) ? [] : [{ ...choice, hasFailed: true }];
    setAll((known) => known.flatMap((one) => (one === choice ? rest : one)));
    return isSaved;
  }

  const choices = useMemo(() => all.filter((choice) => choice.token === token), [all, token]);
  /** As the rows show them: a failed choice counts only in the sheet. */
  const marks = useMemo(
    () => choices.filter(({ hasFailed }) => !hasFailed).reduce<ParentDose[]>(withDose, stored),
    [choices, stored],
  );
  return { choices, marks, save };
}
