import type { ComponentType } from 'react';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';
import type { WebPageProps } from '@/platform/web/WebPage.types';

import type { ModalKeys } from './constants';

export type WebViewKey = (typeof ModalKeys)[keyof typeof ModalKeys];

type OwnParams = {
  'WebViewModal/ProfileAnnouncement': { usertag?: string };
};

type CommonParams = { url?: string; title?: string };

/** The parameters of "Modal__WebView". Without a key it shows the page at `url`. */
export type WebViewParams = CommonParams & (KeyedParams<WebViewKey, OwnParams> | { __modifierKey?: undefined });

/** Without a web address the modal closes at once. */
export type WebViewState = { address?: string };

export type PageMessage = { topic?: unknown; height?: unknown };

export type WebViewMembers = {
  /** What could not be loaded, as the patient is told; else "The page". */
  subject?: string;
  /** Gets every message of the page first, and hands on what the modal shall see. */
  dataHandler?: (message: PageMessage, handOn: (message: PageMessage) => void) => void;
  HeaderComponent?: ComponentType;
  FooterComponent?: ComponentType;
  webViewProps?: Pick<WebPageProps, 'autoplay' | 'referrer' | 'style'>;
  /** The last step of the page's script, which may call `checkPageHeight(element)`. */
  injectionScript?: () => string;
};

/** `fail` closes the modal, with a word that the page could not be loaded. */
export type WebViewOffers = { fail: () => void };

export type WebViewModifier<Key extends WebViewKey> = Modifier<
  CommonParams & ParamsOf<Key, OwnParams>,
  WebViewState,
  WebViewMembers,
  WebViewOffers
>;
