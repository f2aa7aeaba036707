import type { AnyValue, FormItem, FormItems } from '../types';
import { getItemCleanedValue, validateItem } from '../validateItem';

/** The saved values of one form by item id. */
export type FormDraft = { __version: number } & Record<string, AnyValue>;

/** Drafts by the ids that `getDraftID` returns. */
export type Drafts = Record<string, FormDraft>;

/** Identifies the form to which a draft belongs. */
type FormIdentity = {
  formName: string;
  formVersions?: Readonly<Record<string, number>>;
  /** Identifies a patient record (a patient's data at one doctor). Each patient record has a separate draft. */
  token?: string;
};

/**
 * Functions that restore items from a draft, by item id. An item needs such a function if its draft contains something
 * other than its `value`, for example because of `valueExtractor`.
 */
export type StoreValueHandlers = Record<string, (draft: FormDraft, item: AnyValue) => FormItem>;

const getDraftID = ({ formName, token }: FormIdentity) => (token ? `${formName}__${token}` : formName);

export const isStoredInDraft = ({ cacheSetting }: FormItem): boolean => !cacheSetting?.disabled;

/** Some validators also format the value, for example a phone number. */
function getFormattedValue(item: FormItem, formData: FormItems, sharedData: unknown) {
  const validatorResult = validateItem(item, formData, sharedData);
  return 'value' in validatorResult ? validatorResult.value : item.value;
}

/** Whether the item still has the value that the form itself filled in. */
function hasPrefilledValue(item: FormItem, formData: FormItems, sharedData: unknown) {
  const { value, prefilledValue } = item;
  if (value === prefilledValue) return true;
  const prefilledItem = { ...item, value: prefilledValue } as FormItem;
  return value === getFormattedValue(prefilledItem, formData, sharedData);
}

/**
 * Creates the draft of a form. The store merges this draft into the previous draft, so the new draft has an entry for
 * each item, even if its value is unchanged or `undefined`. Otherwise, a new street could be saved with the previous
 * city.
 */
export function createDraft(formData: FormItems, formIdentity: FormIdentity, sharedData?: unknown): Drafts {
  const { formName, formVersions } = formIdentity;
  const __version = formVersions?.[formName];
  if (__version === undefined) return {};
  const storedItems = Object.values(formData).filter(isStoredInDraft);
  const storedValues = storedItems.map((item) => {
    // Don't save a value that the form itself has filled in. The form may fill in another value the next time.
    const isPrefilled = hasPrefilledValue(item, formData, sharedData);
    const storedValue = isPrefilled ? undefined : getItemCleanedValue(item, formData, sharedData);
    return [item.id, storedValue] as const;
  });
  return { [getDraftID(formIdentity)]: { ...Object.fromEntries(storedValues), __version } };
}

/**
 * Returns the items of a form with the values from its draft. In each item, `prefilledValue` is the value that the form
 * itself has filled in.
 */
export function restoreDraft(
  formData: FormItems,
  drafts: Drafts,
  formIdentity: FormIdentity,
  handlers: StoreValueHandlers = {},
) {
  const { formName, formVersions } = formIdentity;
  const storedDraft = drafts[getDraftID(formIdentity)];
  const isCurrentVersion = storedDraft?.__version === formVersions?.[formName];
  const draft = isCurrentVersion ? storedDraft : undefined;
  const restoredItems = Object.entries(formData).map(([id, item]) => {
    const prefilledItem = { ...item, prefilledValue: item.value } as FormItem;
    const storedValue = draft?.[id];
    if (!draft || storedValue === undefined || !isStoredInDraft(item)) return [id, prefilledItem];
    const restoredItem = handlers[id]?.(draft, prefilledItem) ?? { ...prefilledItem, value: storedValue };
    return [id, restoredItem];
  });
  return Object.fromEntries(restoredItems) as FormItems;
}
