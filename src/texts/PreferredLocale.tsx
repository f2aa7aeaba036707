import { createContext, type ReactNode, use } from 'react';

import type { TextID } from './Language';
import { type Locale, locales, localeTables } from './locales';
import { isStatic, renderRichText } from './rich';
import type { TextArgs } from './TextArgs';
import { findText } from './TextTable';

/** `LangText` uses `lastLocale` for texts that don't exist in `currentLocale`. `lastLocale` is always English. */
type LocalePreference = { currentLocale: Locale; lastLocale: Locale };

/** The React context that `PreferredLocaleContext` provides. */
const PreferredLocale = createContext<LocalePreference>({ currentLocale: locales.en, lastLocale: locales.en });

/**
 * Sets the language of each `LangText` inside this component, for example to the language of an insurer's members.
 * Without a `locale`, the language is English, even inside another `PreferredLocaleContext`.
 */
export function PreferredLocaleContext({ locale, children }: { locale?: Locale | null; children?: ReactNode }) {
  const { lastLocale } = use(PreferredLocale);
  return <PreferredLocale value={{ currentLocale: locale ?? lastLocale, lastLocale }}>{children}</PreferredLocale>;
}

/**
 * Shows a text in the language of the `PreferredLocaleContext`, or in English if there is no translation. Must be
 * inside a `Text`. Shows nothing for a rich text that has no links and no placeholders.
 */
export function LangText({ textID, ...args }: { textID: TextID } & TextArgs) {
  const { currentLocale, lastLocale } = use(PreferredLocale);
  return renderTextIn(currentLocale, textID, args) || renderTextIn(lastLocale, textID, args);
}

function renderTextIn(locale: Locale, textID: string, args: TextArgs): ReactNode {
  const text = findText(localeTables[locale] ?? [], textID);
  const isRichText = typeof text === 'object';
  if (!isRichText) return text;
  // `LangText` doesn't support static rich texts.
  if (isStatic(text)) return undefined;
  return renderRichText(text, args);
}
