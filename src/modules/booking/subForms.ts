import type { FormComponentProps } from '@/modules/forms/engine/types';

import type { BookingItemProps, LetterItems, PatientItems, SubFormsItem } from './types';

/** An item of this kind is as valid as its form in use has told. */
export const subFormValidator = ({ value, validatedForms }: SubFormsItem<object>) => ({
  valid: validatedForms[value ?? ''] === true,
});

/** Puts no form to use and marks nothing. What was typed stays. */
export const withNoneInUse = <Items>(item: SubFormsItem<Items>) => ({ ...item, value: null, valid: undefined });

/** Joins the small forms of an item to the booking form. `adjust` may follow a change with others. */
export function subForms<Items extends PatientItems | LetterItems>(
  id: 'patientProfile' | 'loaDetails',
  { setValue, targetData, getFormData, invalidItemsReporting }: BookingItemProps<typeof id>,
  adjust = (items: Items, _before: Items) => items,
) {
  const held = () => getFormData()[id] as SubFormsItem<Items>;
  const write = setValue(targetData, id);

  /** Puts a form to use. `prepare` gets all that was typed in it before. The forms stand in the order of their use. */
  function open(key: string, prepare: (known?: Items) => Items) {
    const { value, formDataByID } = held();
    const { [key]: known, ...others } = formDataByID;
    if (!known || key !== value) write(key, { formDataByID: { ...others, [key]: prepare(known) } });
  }

  const wiring = {
    marksWithOuterForm: true,
    invalidItemsReporting: (ids) => invalidItemsReporting?.(ids, id),
    onDataChange(key, changed) {
      const { value, formDataByID } = held();
      const before = formDataByID[key] ?? ({} as Items);
      write(value, { formDataByID: { ...formDataByID, [key]: adjust({ ...before, ...changed }, before) } });
    },
    onFormValidityCheck(validity) {
      const { value, validatedForms } = held();
      const isNews = Object.entries(validity).some(([key, isValid]) => validatedForms[key] !== isValid);
      if (isNews) write(value, { validatedForms: { ...validatedForms, ...validity } });
    },
  } satisfies Partial<FormComponentProps>;

  return { open, wiring };
}
