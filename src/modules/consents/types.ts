import type { StyleProp, TextStyle } from 'react-native';

import type { OpenRoute } from '@/core/navigation/returnTo';

type ParagraphClass = 'h1' | 'h2' | 'h3' | 'p' | 'pItalic' | 'pLink' | 'agreementLabel';

export type Look = {
  /** "h3" without one for a title, "p" for a paragraph. */
  class?: ParagraphClass;
  /** Lies over the usual look, in place of a class. */
  _appStyle?: StyleProp<TextStyle>;
};

export type Paragraph = Look & {
  text: string;
  /** The patient has to tick it. */
  type?: 'agreement';
  /** A page that belongs to it, and its title. */
  link?: string;
  linkTitle?: string;
};

export type Section = { title: Look & { text: string }; paragraphs: Paragraph[] };

export type ConsentDocument = {
  /** When its words last changed: MM/DD/YYYY. */
  lastUpdated: string;
  data: Section[];
};

/** The parameters of both consent screens. */
export type ConsentParams = {
  /** The route name of the flow that asks. */
  for?: string;
  /** The asking screen's own route, which gets a `ConsentAnswer` among its parameters. */
  prevState?: OpenRoute<ConsentAnswer>;
  /** The patient record that the consent is for. */
  token?: string;
  /** Which document is shown; the usual one without it. */
  targConsent?: string;
};

export type ConsentAnswer = { token: string; viewType: 'consentAccepted' | 'consentDenied' };
