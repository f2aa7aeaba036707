import type { AnyValue, FormItem, FormItems } from '../types';
import { getItemCleanedValue, validateItem } from '../validateItem';

/** The saved values of one form by item id. */
export type FormDraft = { __version: number } & Record<string, AnyValue>;

/** Drafts by the ids that `getDraftID` returns. */
export type Drafts = Record<string, FormDraft>;

type FormIdentity = {
  formName: string;
  formVersions?: Readonly<Record<string, number>>;
  /** Identifies a patient record (a patient's data at one doctor). Each patient record has a separate draft. */
  token?: string;
};

/**
 * Functions that restore items from a draft, by item id. An item with a `valueExtractor` needs such a function, because
 * the draft contains the extracted value instead of `value`.
 */
export type StoreValueHandlers = Record<string, (draft: FormDraft, item: AnyValue) => FormItem>;

const getDraftID = ({ formName, token }: FormIdentity) => (token ? `${formName}__${token}` : formName);

export const isStoredInDraft = ({ cacheSetting }: FormItem): boolean => !cacheSetting?.disabled;

/** Some validators also format the value, for example a phone number. */
function getFormattedValue(item: FormItem, formData: FormItems, sharedData: unknown) {
  const validatorResult = validateItem(item, formData, sharedData);
  return 'value' in validatorResult ? validatorResult.value : item.value;
}

function hasPrefilledValue(item: FormItem, formData: FormItems, sharedData: unknown) {
  const { value, prefilledValue } = item;
  if (value === prefilledValue) return true;
  const prefilledItem = { ...item, value: prefilledValue } as FormItem;
  return value === getFormattedValue(prefilledItem, formData, sharedData);
}

/**
 * The draft has an entry for each item, even if the value is `undefined`. The store merges the draft into the previous
 * one, so an item without an entry would keep its old value there.
 */
export function createDraft(formData: FormItems, formIdentity: FormIdentity, sharedData?: unknown): Drafts {
  const { formName, formVersions } = formIdentity;
  const formVersion = formVersions?.[formName];
  const canHaveDraft = formVersion !== undefined;
  if (!canHaveDraft) return {};
  const storedItems = Object.values(formData).filter(isStoredInDraft);
  const draftEntries = storedItems.map((item) => {
    // Don't save a value that the form itself has filled in. The form may fill in another value the next time.
    const isPrefilled = hasPrefilledValue(item, formData, sharedData);
    const storedValue = isPrefilled ? undefined : getItemCleanedValue(item, formData, sharedData);
    return [item.id, storedValue] as const;
  });
  return { [getDraftID(formIdentity)]: { ...Object.fromEntries(draftEntries), __version: formVersion } };
}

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
