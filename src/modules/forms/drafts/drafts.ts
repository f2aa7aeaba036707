import type { FormItem, FormItems, FormsOwn } from '../types';

/** The cleaned values of one form by item id. */
export type FormDraft = { __version: number } & Record<string, FormsOwn>;

/** By the id of the draft. */
export type Drafts = Record<string, FormDraft>;

export type DraftOwner = { formName?: string; formVersions?: Readonly<Record<string, number>>; token?: string };

/** For the items whose saved value isn't simply their value again, by id. */
export type StoreValueHandlers = Record<string, (draft: FormDraft, item: FormsOwn) => FormItem>;

/** In which draft an item is kept. Nowhere when it says so, or when its form has no version. */
export function draftPlaceOf({ cacheSetting = {} }: FormItem, owner: DraftOwner) {
  const name = cacheSetting.formName ?? owner.formName ?? '';
  const version = owner.formVersions?.[name];
  if (cacheSetting.disabled || version === undefined) return undefined;
  const token = cacheSetting.appendToken === false ? '' : owner.token;
  return { formID: token ? `${name}__${token}` : name, version };
}

function rehydrateFormItemFromCache(
  draft: FormDraft | undefined,
  version: number | undefined,
  item: FormItem,
  handlers: StoreValueHandlers = {},
): FormItem {
  const saved = draft?.[item.id];
  if (!draft || draft.__version !== version || saved === undefined || saved === item.value) return item;
  return handlers[item.id]?.(draft, item) ?? { ...item, value: saved };
}

/** The items with what was typed into them the last time. */
export const restoreDraft = (data: FormItems, drafts: Drafts, owner: DraftOwner, handlers?: StoreValueHandlers) =>
  Object.fromEntries(
    Object.entries(data).map(([id, item]) => {
      const place = draftPlaceOf(item, owner);
      return [id, place ? rehydrateFormItemFromCache(drafts[place.formID], place.version, item, handlers) : item];
    }),
  );
