import type { ComponentType } from 'react';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';
import type { WebPageProps } from '@/platform/web/WebPage.types';

import type { ModalKeys } from './constants';

export type WebViewKey = (typeof ModalKeys)[keyof typeof ModalKeys];

type ParamsByKey = {
  'WebViewModal/ProfileAnnouncement': { usertag?: string };
};

type CommonParams = { url?: string; title?: string };

export type WebViewParams = CommonParams & (KeyedParams<WebViewKey, ParamsByKey> | { __modifierKey?: undefined });

/** `url` is the page to show. Without a valid URL, the modal closes immediately. */
export type WebViewState = { url?: string };

/** A message from the page. The modal handles the topics in `RNEvents`, and `dataHandler` can handle other topics. */
export type PageMessage = { topic?: unknown; height?: unknown };

/** The settings of one of the pages in `ModalKeys`. */
export type WebViewMembers = {
  /** The subject of the error message, such as "The video". */
  pageName?: string;
  /** Handles messages from the page. `handleByDefault` handles the topics in `RNEvents`. */
  dataHandler?: (message: PageMessage, handleByDefault: (message: PageMessage) => void) => void;
  HeaderComponent?: ComponentType;
  FooterComponent?: ComponentType;
  webViewProps?: Pick<WebPageProps, 'autoplay' | 'referrer' | 'style'>;
  /**
   * Returns the JavaScript that measures the page. The script has to call `checkPageHeight(element)` with the element
   * whose height the modal adopts. By default, the modal measures the whole page.
   */
  injectionScript?: () => string;
};

export type WebViewScreenMethods = {
  /** Shows the message that the page could not be loaded, and closes the modal. */
  fail: () => void;
};

export type WebViewSettingsFactory<Key extends WebViewKey> = Modifier<
  CommonParams & ParamsOf<Key, ParamsByKey>,
  WebViewState,
  WebViewMembers,
  WebViewScreenMethods
>;
