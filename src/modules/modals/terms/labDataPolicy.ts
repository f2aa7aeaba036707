import type { Paragraph } from './types';

// Separate the paragraphs with a margin, because the web app ignores a line break at the end of a text.
const style = { marginBottom: 20 };

const createParagraph = (text: string): Paragraph => ({ text, xClass: 'Paragraph1', style });

/** The partner laboratory's privacy policy, and the text with which the patient consents to the laboratory tests. */
export const labDataPolicy: Paragraph[] = [
  { text: 'Data Privacy', xClass: 'Title1', style, role: 'heading' },
  ...[
    'Ve-Vuvuziziz respects your privacy and keeps your personal and health information confidential. We use it only to perform the services that you ask for, and as the law requires.',
    'You can read our full privacy policy on our website, or ask for a copy at any of our branches.',
    'If you are a private client, we release your results only to you, to your doctor, or to a person whom you have authorized in writing.',
    'If you are a corporate client, we also release your results to the company or health card provider that requested and pays for the examination.',
    'CONDITIONS OF SERVICE AND CONSENT FOR LABORATORY PROCEDURES',
    'By agreeing below, I confirm the following for myself, or for the patient whom I represent:',
  ].map(createParagraph),
  {
    type: 'ordered',
    textProps: { xClass: 'Paragraph1', style },
    data: [
      'Consent to routine services\nI consent to the collection of specimens and to the laboratory and diagnostic procedures that my doctor or I have requested.',
      'Explanation of risk and treatment alternatives\nI understand that a procedure may bring some risk, such as pain, bruising or dizziness, and that I may ask about its risks and alternatives before it begins.',
    ],
  },
  ...[
    'I understand that no guarantee has been given to me about the results of any examination.',
    'I understand that my results are to be interpreted by a doctor, and do not replace a consultation.',
    'I confirm that the information that I have given is true and complete.',
    'I understand that I may withdraw my consent at any time before a procedure is performed.',
  ].map(createParagraph),
  { text: 'I have read and understood this statement, and I give my consent freely.', xClass: 'Paragraph1' },
];
