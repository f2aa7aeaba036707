import type { StyleProp, TextStyle } from 'react-native';

import type { OpenRoute } from '@/core/navigation/returnTo';

type ParagraphClass = 'h1' | 'h2' | 'h3' | 'p' | 'pItalic' | 'pLink' | 'agreementLabel';

export type ParagraphStyle = {
  /** The name of a text style. By default, a title has "h3" and a paragraph "p". */
  class?: ParagraphClass;
  /** Changes the default text style. The `class` is then ignored. */
  _appStyle?: StyleProp<TextStyle>;
};

export type Paragraph = ParagraphStyle & {
  text: string;
  /** An "agreement" has a checkbox, which the patient has to check. */
  type?: 'agreement';
  /** The URL of a web page about this paragraph. */
  link?: string;
  linkTitle?: string;
};

export type Section = { title: ParagraphStyle & { text: string }; paragraphs: Paragraph[] };

export type ConsentDocument = {
  /** When the text last changed: MM/DD/YYYY. */
  lastUpdated: string;
  data: Section[];
};

export type ConsentParams = {
  /** The name of the route that needs the consent. */
  for?: string;
  /** The screen that has opened the consent screen. Gets a `ConsentResult`. */
  prevState?: OpenRoute<ConsentResult>;
  /** The token of the patient record that the consent is for. */
  token?: string;
  /** The name of the document to show. */
  targConsent?: string;
};

export type ConsentResult = { token: string; viewType: 'consentAccepted' | 'consentDenied' };
