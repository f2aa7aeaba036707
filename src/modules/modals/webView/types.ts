import type { ComponentType } from 'react';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';
import type { WebPageProps } from '@/platform/web/WebPage.types';

import type { ModalKeys } from './constants';

export type WebViewKey = (typeof ModalKeys)[keyof typeof ModalKeys];

type ParamsByKey = {
  'WebViewModal/ProfileAnnouncement': { usertag?: string };
};

type CommonParams = { url?: string; title?: string };

/** Without the route param `__modifierKey`, the modal shows the page at `url`. */
export type WebViewParams = CommonParams & (KeyedParams<WebViewKey, ParamsByKey> | { __modifierKey?: undefined });

/** `url` is the page to show. Without a valid URL, the modal closes immediately. */
export type WebViewState = { url?: string };

/** A message from the page. The modal handles the topics in `RNEvents`, and `dataHandler` can handle other topics. */
export type PageMessage = { topic?: unknown; height?: unknown };

/** The fields of a modifier, which provides the URL and the settings for one use of this modal. */
export type WebViewMembers = {
  /** The beginning of the error message "The page could not be loaded." The default is "The page". */
  pageName?: string;
  /**
   * Handles the messages from the page. For messages with a topic from `RNEvents`, this function can call
   * `handleByDefault`.
   */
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

/** The functions of this modal that a modifier (the settings for one use of the modal) can call. */
export type WebViewScreenMethods = {
  /** Shows an error message and closes the modal. */
  fail: () => void;
};

export type WebViewSettingsFactory<Key extends WebViewKey> = Modifier<
  CommonParams & ParamsOf<Key, ParamsByKey>,
  WebViewState,
  WebViewMembers,
  WebViewScreenMethods
>;
