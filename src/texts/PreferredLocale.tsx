import { createContext, type ReactNode, use } from 'react';

import type { TextID } from './Language';
import { type Locale, locales, localeTables } from './locales';
import { isFixed, styled } from './rich';
import type { TextArgs } from './TextArgs';
import { findText } from './TextTable';

type Preference = { currentLocale: Locale; lastLocale: Locale };

const PreferredLocale = createContext<Preference>({ currentLocale: locales.en, lastLocale: locales.en });

/** Shows the texts inside it in this language, as far as it has them. Without a language it is back to English. */
export function PreferredLocaleContext({ locale, children }: { locale?: Locale | null; children?: ReactNode }) {
  const { lastLocale } = use(PreferredLocale);
  return <PreferredLocale value={{ currentLocale: locale ?? lastLocale, lastLocale }}>{children}</PreferredLocale>;
}

/** A text in the language that is preferred here. It stands inside a text of the caller's, which gives it its look. */
export function LangText({ textID, ...args }: { textID: TextID } & TextArgs) {
  const { currentLocale, lastLocale } = use(PreferredLocale);
  return textIn(currentLocale, textID, args) || textIn(lastLocale, textID, args);
}

function textIn(locale: Locale, id: string, args: TextArgs): ReactNode {
  const text = findText(localeTables[locale] ?? [], id);
  if (typeof text !== 'object') return text;
  // A text with a look of its own that nobody fills in has no place inside another one.
  return isFixed(text) ? undefined : styled(text, args);
}
