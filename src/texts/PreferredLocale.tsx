import { createContext, type ReactNode, use } from 'react';

import type { TextID } from './Language';
import { type Locale, locales, localeTables } from './locales';
import { isStatic, renderRichText } from './rich';
import type { TextArgs } from './TextArgs';
import { findText } from './TextTable';

/** Texts that don't exist in `currentLocale` use `lastLocale`. */
type LocalePreference = { currentLocale: Locale; lastLocale: Locale };

const PreferredLocale = createContext<LocalePreference>({ currentLocale: locales.en, lastLocale: locales.en });

/** Sets the language of each `LangText` inside this component. */
export function PreferredLocaleContext({ locale, children }: { locale?: Locale | null; children?: ReactNode }) {
  const { lastLocale } = use(PreferredLocale);
  return <PreferredLocale value={{ currentLocale: locale ?? lastLocale, lastLocale }}>{children}</PreferredLocale>;
}

/** Shows a text in the preferred language, or in English if there is no translation. Must be inside a `Text`. */
export function LangText({ textID, ...args }: { textID: TextID } & TextArgs) {
  const { currentLocale, lastLocale } = use(PreferredLocale);
  return renderTextIn(currentLocale, textID, args) || renderTextIn(lastLocale, textID, args);
}

function renderTextIn(locale: Locale, textID: string, args: TextArgs): ReactNode {
  const text = findText(localeTables[locale] ?? [], textID);
  const isRichText = typeof text === 'object';
  if (!isRichText) return text;
  // `LangText` doesn't support static texts: rich texts that have no links and no placeholders.
  if (isStatic(text)) return undefined;
  return renderRichText(text, args);
}
