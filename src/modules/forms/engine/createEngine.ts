import { createRef, type RefObject } from 'react';
import { shallowEqual } from 'react-redux';

import { draftsOf, isSaved } from '../drafts/drafts';
import { createLateWrite } from '../fields/useLateWrite';
import { leavesOf } from '../grid/order';
import type { FormItem, FormItems, SetValue } from '../types';
import { getItemCleanedValue, validateItem } from '../validateItem';
import type { PendingWrites } from './pendingWrites';
import type { FormComponentProps, FormValidationResult } from './types';

const VALIDITY_PAUSE = 40;
const DRAFT_PAUSE = 1000;

export type Engine = ReturnType<typeof createEngine>;

/** All that a form does besides drawing. Its functions stay the same for as long as the form is open. */
export function createEngine(first: FormComponentProps) {
  let props = first;
  const target = () => props.targetData ?? 'data';

  // By target, with the writes that haven't come back from the host yet: a press checks what was typed in that moment.
  const latest = new Map([[target(), props.data]]);
  const getFormData = () => latest.get(target()) ?? props.data;

  const pendingWrites: PendingWrites = new Set();
  const refs: Record<string, RefObject<unknown>> = {};
  const validityTimers = new Map<string, ReturnType<typeof setTimeout>>();
  const draft = createLateWrite(DRAFT_PAUSE);

  const checked = (item: FormItem, data: FormItems) => ({ ...item, ...validateItem(item, data, props.sharedData) });

  function saveDraft() {
    const { tokenObject, sharedData } = props;
    props.updateLastForm?.(draftsOf(getFormData(), { ...props, token: tokenObject?.token }, sharedData));
  }

  function report(to: string, changed: FormItems) {
    latest.set(to, { ...latest.get(to), ...changed });
    props.onDataChange?.(to, changed);
  }

  const setValue: SetValue = (targetData, id) => (value, fields, skipCheck) => {
    const to = targetData || target();
    const data = latest.get(to);
    const stored = data?.[id];
    if (!data || !stored) return;
    const written = { ...stored, value, ...fields } as FormItem;
    const item = keptIfSame(stored, skipCheck ? written : checked(written, data));
    report(to, { [id]: item });
    // A field also writes what it was given, to have it checked.
    if (item.value !== stored.value && isSaved(item)) draft.writeSoon(saveDraft);
  };

  /** Later checks see what the earlier ones have found. A press also marks what has no verdict yet. */
  function checkAll(isPress = false) {
    const data = { ...getFormData() };
    const items = leavesOf(props.order).flatMap((id) => {
      const item = data[id];
      if (!item) return [];
      const found = checked(item, data);
      data[id] = keptIfSame(item, isPress && found.valid == null ? { ...found, valid: false } : found);
      return data[id];
    });
    const invalid = items.filter(({ valid }) => !valid).map(({ id }) => id);
    if (invalid.length) props.invalidItemsReporting?.(invalid);
    return { data, items, isValid: !invalid.length };
  }

  function writePending(isPress = false) {
    for (const write of pendingWrites) write(isPress);
  }

  function validateTargetData(): FormValidationResult | null {
    writePending(true);
    const { data, items, isValid } = checkAll(true);
    report(target(), data);
    // The press may close the form.
    draft.writeNow();
    if (!isValid) return null;
    const { tokenObject, sharedData } = props;
    const values = items.map((item) => [item.id, getItemCleanedValue(item, data, sharedData)]);
    return { tokenObject, selectedToken: tokenObject?.token, validatedData: Object.fromEntries(values) };
  }

  function reportValidity() {
    props.onFormValidityCheck?.({ [target()]: checkAll().isValid });
  }

  function formValidityChecker() {
    const asked = target();
    clearTimeout(validityTimers.get(asked));
    if (!props.onFormValidityCheck) return;
    // A record that is no longer shown is judged when it is shown again.
    const timer = setTimeout(() => asked === target() && reportValidity(), VALIDITY_PAUSE);
    validityTimers.set(asked, timer);
  }

  return {
    pendingWrites,
    writePending: () => writePending(),
    setValue,
    getFormData,
    validateTargetData,
    formValidityChecker,
    sourceRequest: () => getResultKey(props.formName),
    invalidItemsReporting: (ids: string[], ownerID?: string) => props.invalidItemsReporting?.(ids, ownerID),
    refRetriever: () => refs,
    refCreator(id: string) {
      refs[id] ??= createRef();
      return refs[id];
    },
    /** The form around this one has to know how this one stands now. */
    answerOuterForm(isPress: boolean) {
      if (isPress && props.marksWithOuterForm) validateTargetData();
      else writePending();
      reportValidity();
    },
    follow(next: FormComponentProps) {
      const isNew = next.data !== props.data || next.targetData !== props.targetData;
      props = next;
      if (isNew) latest.set(target(), next.data);
    },
    close() {
      draft.drop();
      for (const timer of validityTimers.values()) clearTimeout(timer);
    },
  };
}

/** The parameter of a form's screen in which other screens leave their answers. */
export const getResultKey = (formName: string) => `${formName}--form`;

/** So that its field isn't drawn again. */
const keptIfSame = (stored: FormItem, next: FormItem) => (shallowEqual(stored, next) ? stored : next);
