import type { FormComponentProps } from '@/modules/forms/engine/types';

import type { BookingItemProps, LOAItems, PatientItems, SubFormsItem } from './types';

/** An item with sub-forms is valid if its open sub-form is valid. */
export const subFormValidator = ({ value, validatedForms }: SubFormsItem<object>) => ({
  valid: validatedForms[value ?? ''] === true,
});

/** Closes the open sub-form, but keeps the patient's input in `formDataByID`. */
export const closeSubForm = <Items>(item: SubFormsItem<Items>) => ({ ...item, value: null, valid: undefined });

/**
 * Connects the sub-forms of an item, such as one for each patient, to the booking form. Each sub-form is a
 * `FormComponent` with the returned `subFormProps`. After each change, `adjustItems` can also change other fields of
 * the same sub-form.
 */
export function connectSubForms<Items extends PatientItems | LOAItems>(
  itemID: 'patientProfile' | 'loaDetails',
  { setValue: createSetter, targetData, getFormData, invalidItemsReporting }: BookingItemProps<typeof itemID>,
  adjustItems = (items: Items, _previousItems: Items) => items,
) {
  const getItem = () => getFormData()[itemID] as SubFormsItem<Items>;
  const updateItem = createSetter(targetData, itemID);

  /** `createItems` receives the sub-form's existing items if the patient has opened it before. */
  function openSubForm(key: string, createItems: (existingItems?: Items) => Items) {
    const { value: openKey, formDataByID } = getItem();
    const { [key]: existingItems, ...otherSubForms } = formDataByID;
    if (existingItems && key === openKey) return;
    // Put the opened sub-form at the end, because `copyCardDetails` takes the values of the last sub-form.
    updateItem(key, { formDataByID: { ...otherSubForms, [key]: createItems(existingItems) } });
  }

  const subFormProps = {
    showsErrorsOnParentSubmit: true,
    invalidItemsReporting: (invalidItemIDs) => invalidItemsReporting?.(invalidItemIDs, itemID),
    onDataChange(key, changedItems) {
      const { value: openKey, formDataByID } = getItem();
      const previousItems = formDataByID[key] ?? ({} as Items);
      const newItems = adjustItems({ ...previousItems, ...changedItems }, previousItems);
      updateItem(openKey, { formDataByID: { ...formDataByID, [key]: newItems } });
    },
    onFormValidityCheck(validity) {
      const { value: openKey, validatedForms } = getItem();
      const hasChanged = Object.entries(validity).some(([key, isValid]) => validatedForms[key] !== isValid);
      if (hasChanged) updateItem(openKey, { validatedForms: { ...validatedForms, ...validity } });
    },
  } satisfies Partial<FormComponentProps>;

  return { openSubForm, subFormProps };
}
