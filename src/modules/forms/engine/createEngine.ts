import { createRef, type RefObject } from 'react';
import { shallowEqual } from 'react-redux';

import { createDraft, isStoredInDraft } from '../drafts/drafts';
import { createDebouncedWrite } from '../fields/useDebouncedWrite';
import { getItemIDs } from '../grid/layout';
import type { FormItem, FormItems, SetItemValue, SetValue } from '../types';
import { getItemCleanedValue, validateItem } from '../validateItem';
import type { FormComponentProps, FormValidationResult } from './types';
import type { WriteTextFunctions } from './writeTextFunctions';

const VALIDITY_DELAY_MS = 40;
const DRAFT_DELAY_MS = 1000;

export type Engine = ReturnType<typeof createEngine>;

/** Creates the functions that change, validate and save the items of a form. */
export function createEngine(initialProps: FormComponentProps) {
  let props = initialProps;
  const getTargetID = () => props.targetData ?? 'data';

  // The latest items by target id. Needed because the patient can submit the form before the parent has rendered a
  // change. `props.data` is then outdated.
  const latestDataByTarget = new Map([[getTargetID(), props.data]]);
  const getFormData = () => latestDataByTarget.get(getTargetID()) ?? props.data;

  const writeTextFunctions: WriteTextFunctions = new Set();
  const itemRefs: Record<string, RefObject<unknown>> = {};
  const validityTimers = new Map<string, ReturnType<typeof setTimeout>>();
  const draftWrite = createDebouncedWrite(DRAFT_DELAY_MS);

  const getValidatedItem = (item: FormItem, formData: FormItems) => ({
    ...item,
    ...validateItem(item, formData, props.sharedData),
  });

  function saveDraft() {
    if (!props.updateLastForm) return;
    const { formName, formVersions, tokenObject, sharedData } = props;
    const formIdentity = { formName, formVersions, token: tokenObject?.token };
    const draft = createDraft(getFormData(), formIdentity, sharedData);
    props.updateLastForm(draft);
  }

  function changeItems(targetID: string, changedItems: FormItems) {
    latestDataByTarget.set(targetID, { ...latestDataByTarget.get(targetID), ...changedItems });
    props.onDataChange?.(targetID, changedItems);
  }

  const setValue: SetValue = (targetData, id) => {
    const setItem: SetItemValue = (value, fields, skipValidation) => {
      const targetID = targetData || getTargetID();
      const formData = latestDataByTarget.get(targetID);
      const previousItem = formData?.[id];
      if (!formData || !previousItem) return;
      const writtenItem = { ...previousItem, value, ...fields } as FormItem;
      const validatedItem = skipValidation ? writtenItem : getValidatedItem(writtenItem, formData);
      const newItem = keepIfEqual(previousItem, validatedItem);
      changeItems(targetID, { [id]: newItem });
      // Some fields write an unchanged value, only to validate it. The draft then stays the same.
      const hasNewValue = newItem.value !== previousItem.value;
      if (hasNewValue && isStoredInDraft(newItem)) draftWrite.schedule(saveDraft);
    };
    return setItem;
  };

  /**
   * The validator of an item can use the results of the items before it. If a validator leaves `valid` empty, the item
   * only shows an error when the patient submits the form.
   */
  function validateAllItems({ isSubmit = false } = {}) {
    const formData = { ...getFormData() };
    const validatedItems: FormItem[] = [];
    for (const id of getItemIDs(props.order)) {
      const item = formData[id];
      if (!item) continue;
      const validatedItem = getValidatedItem(item, formData);
      const isUndecided = validatedItem.valid == null;
      const newItem = isSubmit && isUndecided ? { ...validatedItem, valid: false } : validatedItem;
      const storedItem = keepIfEqual(item, newItem);
      formData[id] = storedItem;
      validatedItems.push(storedItem);
    }
    const invalidIDs = validatedItems.filter(({ valid }) => !valid).map(({ id }) => id);
    const isValid = !invalidIDs.length;
    if (!isValid) props.invalidItemsReporting?.(invalidIDs);
    return { formData, validatedItems, isValid };
  }

  function writeTypedTexts({ isSubmit = false } = {}) {
    for (const writeText of writeTextFunctions) writeText({ isSubmit });
  }

  function validateTargetData(): FormValidationResult | null {
    writeTypedTexts({ isSubmit: true });
    const { formData, validatedItems, isValid } = validateAllItems({ isSubmit: true });
    changeItems(getTargetID(), formData);
    // Save the draft now, because the form may close after the submit.
    draftWrite.flush();
    if (!isValid) return null;
    const { tokenObject, sharedData } = props;
    const valueEntries = validatedItems.map((item) => [item.id, getItemCleanedValue(item, formData, sharedData)]);
    return { tokenObject, selectedToken: tokenObject?.token, validatedData: Object.fromEntries(valueEntries) };
  }

  function reportValidity() {
    props.onFormValidityCheck?.({ [getTargetID()]: validateAllItems().isValid });
  }

  function formValidityChecker() {
    const targetID = getTargetID();
    clearTimeout(validityTimers.get(targetID));
    if (!props.onFormValidityCheck) return;
    const timer = setTimeout(() => {
      // If the form has switched to another set of items during the delay, skip this validation.
      if (targetID === getTargetID()) reportValidity();
    }, VALIDITY_DELAY_MS);
    validityTimers.set(targetID, timer);
  }

  return {
    writeTextFunctions,
    writePending: () => writeTypedTexts(),
    setValue,
    getFormData,
    validateTargetData,
    formValidityChecker,
    sourceRequest: () => getResultKey(props.formName),
    invalidItemsReporting: (invalidIDs: string[], ownerID?: string) =>
      props.invalidItemsReporting?.(invalidIDs, ownerID),
    refRetriever: () => itemRefs,
    refCreator(id: string) {
      itemRefs[id] ??= createRef();
      return itemRefs[id];
    },
    /** Only for a nested form. The outer form calls this function before it validates its own items. */
    flushForOuterForm({ isSubmit }: { isSubmit: boolean }) {
      if (isSubmit && props.showsErrorsOnParentSubmit) validateTargetData();
      else writeTypedTexts();
      reportValidity();
    },
    updateProps(newProps: FormComponentProps) {
      const hasNewData = newProps.data !== props.data || newProps.targetData !== props.targetData;
      props = newProps;
      // Without new data, keep the latest items. They can contain changes that are still missing in `props.data`.
      if (hasNewData) latestDataByTarget.set(getTargetID(), newProps.data);
    },
    close() {
      draftWrite.cancel();
      for (const timer of validityTimers.values()) clearTimeout(timer);
    },
  };
}

/** Returns the name of the route param in which a form expects the results of other screens. */
export const getResultKey = (formName: string) => `${formName}--form`;

/** Returns the previous object if nothing has changed, so that the item doesn't render again. */
const keepIfEqual = (previousItem: FormItem, newItem: FormItem) =>
  shallowEqual(previousItem, newItem) ? previousItem : newItem;
