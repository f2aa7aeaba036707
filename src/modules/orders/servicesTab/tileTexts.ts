import { Language } from '@/texts/Language';

type Texts = Partial<Record<string, string>>;

/** An order card's title, by the order's type. */
export const titleLang: Texts = {
  __default: 'Order',
  medicine: Language.get('txt070'),
  diagnostics: Language.get('txt031'),
  hpexpress: Language.get('txt031'),
};

/** The line under it, by partner or by how the order reaches the patient. */
export const subtitleLang: Texts = {
  medex: 'MedExpress',
  didazedizu: 'Tessaline Pharmacy',
  didazedizu2: 'Tessaline Pharmacy',
  medex_live: 'MedExpress',
  devudor: 'Devudor',
  variro: Language.get('txt153'),
  delivery: 'Devudor Delivery',
  pickup: 'Devudor Branch Pickup',
};

/** The caption of its date. */
export const numberSubtitleLang: Texts = { medicine: Language.get('txt073'), diagnostics: Language.get('txt148') };

/** The caption of its details. */
export const detailsSubtitleLang: Texts = {
  medicine: Language.get('txt033'),
  diagnostics: Language.get('txt035'),
  pickup: Language.get('txt355'),
};
