import { english } from './english';
import type { TextTable } from './TextTable';
import { cebuano } from './tables/cebuano';

export const locales = { en: 'en', tl: 'tl', ceb: 'ceb' } as const;
export type Locale = keyof typeof locales;

/** The tables of each language. Filipino (Tagalog, "tl") has no texts yet. */
export const localeTables: Record<Locale, readonly (() => TextTable)[]> = { en: english, tl: [], ceb: [() => cebuano] };
