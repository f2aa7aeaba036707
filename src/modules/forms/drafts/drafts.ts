import type { FormDefined, FormItem, FormItems } from '../types';
import { getItemCleanedValue, validateItem } from '../validateItem';

/** The cleaned values of one form by item id. */
export type FormDraft = { __version: number } & Record<string, FormDefined>;

/** By the id of the draft. */
export type Drafts = Record<string, FormDraft>;

type DraftOwner = { formName: string; formVersions?: Readonly<Record<string, number>>; token?: string };

/** For the items whose saved value isn't simply their value again, by id. */
export type StoreValueHandlers = Record<string, (draft: FormDraft, item: FormDefined) => FormItem>;

const draftIDOf = ({ formName, token }: DraftOwner) => (token ? `${formName}__${token}` : formName);

export const isSaved = ({ cacheSetting }: FormItem): boolean => !cacheSetting?.disabled;

/** A field may have put it into the form that it asks for, as a phone number. */
function isAsGiven(item: FormItem, data: FormItems, sharedData: unknown) {
  const given = { ...item, value: item.given } as FormItem;
  return item.value === item.given || item.value === { ...given, ...validateItem(given, data, sharedData) }.value;
}

/**
 * The form as the patient leaves it, whole, so that what belongs together stays together. What the form itself had
 * filled in is left out: by the next time it may have changed. A form without a version has no draft.
 */
export function draftsOf(data: FormItems, owner: DraftOwner, sharedData?: unknown): Drafts {
  const __version = owner.formVersions?.[owner.formName];
  if (__version === undefined) return {};
  const values = Object.values(data)
    .filter(isSaved)
    .map((item) => {
      const value = isAsGiven(item, data, sharedData) ? undefined : getItemCleanedValue(item, data, sharedData);
      return [item.id, value] as const;
    });
  return { [draftIDOf(owner)]: { ...Object.fromEntries(values), __version } };
}

/** The items with what was typed into them the last time. */
export function restoreDraft(data: FormItems, drafts: Drafts, owner: DraftOwner, handlers: StoreValueHandlers = {}) {
  const latest = drafts[draftIDOf(owner)];
  const draft = latest?.__version === owner.formVersions?.[owner.formName] ? latest : undefined;
  const restored = Object.entries(data).map(([id, item]) => {
    const begun = { ...item, given: item.value } as FormItem;
    const saved = draft?.[id];
    if (!draft || saved === undefined || !isSaved(item)) return [id, begun];
    return [id, handlers[id]?.(draft, begun) ?? { ...begun, value: saved }];
  });
  return Object.fromEntries(restored) as FormItems;
}
