import { Language } from '@/texts/Language';

type Texts = Partial<Record<string, string>>;

/** The title of an order card, by order type. */
export const titleLang: Texts = {
  __default: 'Order',
  medicine: Language.get('txt070'),
  diagnostics: Language.get('txt031'),
  hpexpress: Language.get('txt031'),
};

/** The subtitle of an order card, by partner code or fulfillment mode. */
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

/** The label of the date on an order card, by order type. */
export const numberSubtitleLang: Texts = { medicine: Language.get('txt073'), diagnostics: Language.get('txt148') };

/** The label of the order details, by order type or fulfillment mode. */
export const detailsSubtitleLang: Texts = {
  medicine: Language.get('txt033'),
  diagnostics: Language.get('txt035'),
  pickup: Language.get('txt355'),
};
