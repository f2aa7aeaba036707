import type { StyleProp, TextStyle } from 'react-native';

import type { OpenRoute } from '@/core/navigation/returnTo';

type ParagraphClass = 'h1' | 'h2' | 'h3' | 'p' | 'pItalic' | 'pLink' | 'agreementLabel';

export type ParagraphStyle = {
  /** "h3" without one for a title, "p" for a paragraph. */
  class?: ParagraphClass;
  /** Lies over the usual look, in place of a class. */
  _appStyle?: StyleProp<TextStyle>;
};

export type Paragraph = ParagraphStyle & {
  text: string;
  /** The patient has to tick it. */
  type?: 'agreement';
  /** A page that belongs to it, and its title. */
  link?: string;
  linkTitle?: string;
};

export type Section = { title: ParagraphStyle & { text: string }; paragraphs: Paragraph[] };

export type ConsentDocument = {
  /** When its words last changed: MM/DD/YYYY. */
  lastUpdated: string;
  data: Section[];
};

/** The parameters of both consent screens. */
export type ConsentParams = {
  /** The route name of the flow that asks. */
  for?: string;
  /** The asking screen's own route, which gets a `ConsentResult` among its parameters. */
  prevState?: OpenRoute<ConsentResult>;
  /** The patient record that the consent is for. */
  token?: string;
  /** Which document is shown; the usual one without it. */
  targConsent?: string;
};

export type ConsentResult = { token: string; viewType: 'consentAccepted' | 'consentDenied' };
