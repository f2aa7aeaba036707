import type { ReactNode } from 'react';

import { enqueue } from '@/core/navigation/queue';
import { Language } from '@/texts/Language';

import type { TNCDataType } from './constants';
import { SanofiFooter, SaxendaWeighNowFooter } from './footers';
import { labDataPolicy } from './labDataPolicy';
import type { Paragraph, Terms } from './types';

const paragraph = (text: ReactNode): Paragraph => ({ text, xClass: 'Paragraph1' });

/** The lines of a text lose their own numbers, since the list counts them. */
const numbered = (text: string): Paragraph => ({
  type: 'ordered',
  textProps: { xClass: 'Paragraph1' },
  data: text
    .split('\n')
    .map((line) => line.trim().replace(/\d+\. /, ''))
    .filter(Boolean),
});

const [rules = '', ...reminder] = Language.get('txt588').split('\n\n');
const sampleRules = [{ paragraphs: [numbered(rules), paragraph(`\n${reminder.join('\n\n').trim()}`)] }];

const forwarding = { text: Language.get('txt589') };
const toTheTerms = 'I agree to the terms & conditions above.';

const openPolicy = (url: unknown) =>
  void enqueue('DYNAMICLINKS')({ name: 'Flow__Viewers/Webview', params: { title: '', url: String(url) } });

const devudor: Terms = {
  lastUpdated: '04/27/2020',
  data: sampleRules,
  agreements: [forwarding, { text: Language.get('txt590') }],
  endComponent: SanofiFooter,
};

export const TAndCs: Record<TNCDataType, Terms> = {
  default: { agreements: [{}] },
  devudor,
  tryit: devudor,
  saxenda: {
    lastUpdated: '2023-05-09',
    data: [{ paragraphs: [paragraph(Language.get('txt1431'))] }],
    agreements: [{ text: toTheTerms, optional: true }],
  },
  saxendaWeighNow: {
    lastUpdated: '2023-05-09',
    data: sampleRules,
    agreements: [forwarding, { text: Language.get('txt1441') }],
    endComponent: SaxendaWeighNowFooter,
  },
  couponGeneric: { lastUpdated: '2023-05-09', data: sampleRules, agreements: [forwarding] },
  vavadaRazirAvazi: {
    title: 'Terms & Conditions',
    lastUpdated: '2023-06-09',
    data: [{ paragraphs: [numbered(Language.get('txt1477'))] }],
    agreements: [{ text: toTheTerms }],
  },
  policyVavadaRazirAvazi: {
    title: 'Privacy Policy',
    lastUpdated: '2023-06-09',
    data: [{ paragraphs: [paragraph(Language.get('txt1478', { functions: { $1: openPolicy } }))] }],
    agreements: [{ text: 'I agree to the privacy-policy above.' }],
  },
  dataPolicyHPExpress: {
    lastUpdated: '10/11/2024',
    data: [{ paragraphs: labDataPolicy }],
    agreements: [
      {
        text: 'I agree to the data privacy and consent for the laboratory procedures/diagnostic examinations stated above',
      },
    ],
  },
};
