import { allTexts } from './allTexts';
import type { TextTable } from './TextTable';
import { cebuano } from './tables/cebuano';

export const locales = { en: 'en', tl: 'tl', ceb: 'ceb' } as const;
export type Locale = keyof typeof locales;

/** There are no Tagalog texts yet. */
export const localeTables: Partial<Record<Locale, TextTable>> = { en: allTexts, ceb: cebuano };
