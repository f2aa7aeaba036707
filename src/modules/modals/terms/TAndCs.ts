import type { ReactNode } from 'react';

import { enqueue } from '@/core/navigation/queue';
import { Language } from '@/texts/Language';

import type { TermsType } from './constants';
import { SanofiFooter, SaxendaWeighNowFooter } from './footers';
import { labDataPolicy } from './labDataPolicy';
import type { Paragraph, Terms } from './types';

const createParagraph = (text: ReactNode): Paragraph => ({ text, xClass: 'Paragraph1' });

const lineNumberPattern = /^\d+\. /;

/**
 * Converts the lines of a text to a numbered list. The list adds its own numbers, so the numbers in the text are
 * removed.
 */
const createNumberedList = (text: string): Paragraph => ({
  type: 'ordered',
  textProps: { xClass: 'Paragraph1' },
  data: text
    .split('\n')
    .map((line) => line.trim().replace(lineNumberPattern, ''))
    .filter(Boolean),
});

// The text consists of a numbered list of rules, an empty line, and notes.
const [freeSampleRules = '', ...freeSampleNotes] = Language.get('txt588').split('\n\n');
const freeSampleNotesText = `\n${freeSampleNotes.join('\n\n').trim()}`;
const freeSampleSections = [
  { paragraphs: [createNumberedList(freeSampleRules), createParagraph(freeSampleNotesText)] },
];

const dataSharingAgreement = { text: Language.get('txt589') };
const termsAgreementText = 'I agree to the terms & conditions above.';

/** Called with the URL when the patient presses a link in the text of a privacy policy. */
function openPolicyLink(linkValue: unknown): void {
  const url = String(linkValue);
  void enqueue('DYNAMICLINKS')({ name: 'Flow__Viewers/Webview', params: { title: '', url } });
}

/** The terms of "Try-It", Devudor's programme for free samples. */
const tryItTerms: Terms = {
  lastUpdated: '04/27/2020',
  data: freeSampleSections,
  agreements: [dataSharingAgreement, { text: Language.get('txt590') }],
  endComponent: SanofiFooter,
};

export const TAndCs: Record<TermsType, Terms> = {
  default: { agreements: [{}] },
  devudor: tryItTerms,
  tryit: tryItTerms,
  saxenda: {
    lastUpdated: '2023-05-09',
    data: [{ paragraphs: [createParagraph(Language.get('txt1431'))] }],
    agreements: [{ text: termsAgreementText, optional: true }],
  },
  saxendaWeighNow: {
    lastUpdated: '2023-05-09',
    data: freeSampleSections,
    agreements: [dataSharingAgreement, { text: Language.get('txt1441') }],
    endComponent: SaxendaWeighNowFooter,
  },
  couponGeneric: { lastUpdated: '2023-05-09', data: freeSampleSections, agreements: [dataSharingAgreement] },
  vavadaRazirAvazi: {
    title: 'Terms & Conditions',
    lastUpdated: '2023-06-09',
    data: [{ paragraphs: [createNumberedList(Language.get('txt1477'))] }],
    agreements: [{ text: termsAgreementText }],
  },
  policyVavadaRazirAvazi: {
    title: 'Privacy Policy',
    lastUpdated: '2023-06-09',
    data: [{ paragraphs: [createParagraph(Language.get('txt1478', { functions: { $1: openPolicyLink } }))] }],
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
