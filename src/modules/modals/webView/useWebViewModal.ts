import { useEffect, useRef, useState } from 'react';

import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { useTimer } from '@/core/hooks/useTimer';
import { useModifier } from '@/core/modifiers/useModifier';
import { showError } from '@/core/snackbar/showMessage';
import { isWebURL } from '@/core/urls';
import type { WebPageProps, WebPageRef } from '@/platform/web/WebPage.types';

import { RNEvents } from './constants';
import { measurePageScript } from './createPageScript';
import { _onShouldStartLoadWithRequest, createWebErrorLogger } from './linkRouter';
import { Modifiers } from './modifiers';
import type { PageMessage, WebViewMembers, WebViewParams, WebViewScreenMethods, WebViewState } from './types';

/** Delays in milliseconds. */
const delays = {
  /** How long the modal waits after opening before it loads the page. */
  startLoading: 400,
  /** How long the modal waits before it adopts a new height of the page. */
  resize: 300,
  /** How long the modal waits for the height of a loaded page. Some pages never send their height. */
  showWithoutHeight: 1000,
  /** How long the modal stays open after its content was hidden. */
  close: 150,
};

/** Loads a web page, and adjusts the modal to the height of that page. */
export function useWebViewModal(params: WebViewParams) {
  const [phase, setPhase] = useState<'opening' | 'loading' | 'loaded'>('opening');
  const [isClosing, setIsClosing] = useState(false);
  const [shouldClose, setShouldClose] = useState(false);
  const [pageHeight, setPageHeight] = useState(0);
  /** Whether the page has loaded, but hasn't sent its height in time. */
  const [isHeightMissing, setIsHeightMissing] = useState(false);
  const pageRef = useRef<WebPageRef>(null);
  const shouldMeasureAgainRef = useRef(false);
  const pageTimer = useTimer();
  const heightTimer = useTimer();
  const closeTimer = useTimer();

  const close = () => {
    setIsClosing(true);
    closeTimer.start(delays.close, () => setShouldClose(true));
  };
  const fail = () => {
    showError(`${modifier.pageName ?? 'The page'} could not be loaded. Please try again.`, { fallbackToRoot: true });
    close();
  };
  const { state, modifier } = useModifier<WebViewParams, WebViewState, WebViewMembers, WebViewScreenMethods>({
    table: Modifiers,
    key: params.__modifierKey,
    params,
    initialState: { url: params.url },
    screenMethods: { fail },
  });
  const url = state.ready && state.url && isWebURL(state.url) ? state.url : undefined;
  const hasNoPage = state.ready && !url;
  useGoBackWhenEmpty(shouldClose || hasNoPage);
  useEffect(() => pageTimer.start(delays.startLoading, () => setPhase('loading')), [pageTimer]);

  const handleMessageByDefault = ({ topic, height }: PageMessage) => {
    if (topic === RNEvents.recalculateNeeded) shouldMeasureAgainRef.current = true;
    if (topic !== RNEvents.autoHeight) return;
    const newHeight = height ?? 0;
    const isValidHeight = typeof newHeight === 'number' && Number.isFinite(newHeight) && newHeight >= 0;
    if (isValidHeight) heightTimer.start(delays.resize, () => setPageHeight(newHeight));
  };
  const onMessage = (message: unknown) => {
    if (!message || typeof message !== 'object') return;
    if (modifier.dataHandler) modifier.dataHandler(message, handleMessageByDefault);
    else handleMessageByDefault(message);
  };
  const onLoad = () => {
    if (shouldMeasureAgainRef.current) pageRef.current?.run(measurePageScript);
    setPhase('loaded');
    // Without a `__modifierKey`, the page can be any website, and some websites never send their height.
    const mayLackHeight = !params.__modifierKey;
    if (mayLackHeight) pageTimer.start(delays.showWithoutHeight, () => setIsHeightMissing(true));
  };

  const logOnError = createWebErrorLogger({ url, title: params.title });
  const onError: WebPageProps['onError'] = (failure) => {
    logOnError(failure);
    // If the page has already loaded, the error belongs to another page that the patient has opened with a link. The
    // web view itself shows that error.
    if (phase === 'loading') fail();
  };
  const shouldLoad = _onShouldStartLoadWithRequest({ logOnError });

  return {
    modifier,
    url,
    phase,
    isClosing,
    isPageVisible: pageHeight > 0 || isHeightMissing,
    pageHeight,
    pageRef,
    pageHandlers: { shouldLoad, onMessage, onLoad, onError },
    close,
  };
}
