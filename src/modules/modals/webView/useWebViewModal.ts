import { useEffect, useRef, useState } from 'react';

import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { useTimer } from '@/core/hooks/useTimer';
import { useModifier } from '@/core/modifiers/useModifier';
import { showError } from '@/core/snackbar/showMessage';
import { isWebURL } from '@/core/urls';
import type { WebPageProps, WebPageRef } from '@/platform/web/WebPage.types';

import { RNEvents } from './constants';
import { _onShouldStartLoadWithRequest, webErrorLogger } from './linkRouter';
import { Modifiers } from './modifiers';
import { measureBody } from './pageScript';
import type { PageMessage, WebViewMembers, WebViewOffers, WebViewParams, WebViewState } from './types';

/** In milliseconds: before the page is mounted, after the last of its heights, in vain for the first, and to go. */
const pauses = { page: 400, height: 300, silence: 1000, leave: 150 };

/** Which page the modal shows, how far that has come, and how tall it says it is. */
export function useWebViewModal(params: WebViewParams) {
  const [phase, setPhase] = useState<'opening' | 'loading' | 'loaded'>('opening');
  const [isLeaving, setIsLeaving] = useState(false);
  const [hasLeft, setHasLeft] = useState(false);
  const [pageHeight, setPageHeight] = useState(0);
  const [isSilent, setIsSilent] = useState(false);
  const page = useRef<WebPageRef>(null);
  const recalculateNeeded = useRef(false);
  const [pageTimer, heightTimer, leaveTimer] = [useTimer(), useTimer(), useTimer()];

  const leave = () => {
    setIsLeaving(true);
    leaveTimer.start(pauses.leave, () => setHasLeft(true));
  };
  const fail = () => {
    showError(`${modifier.subject ?? 'The page'} could not be loaded. Please try again.`, { fallbackToRoot: true });
    leave();
  };
  const { state, modifier } = useModifier<WebViewParams, WebViewState, WebViewMembers, WebViewOffers>({
    table: Modifiers,
    key: params.__modifierKey,
    params,
    initialState: { address: params.url },
    hostMethods: { fail },
  });
  const address = state.ready && state.address && isWebURL(state.address) ? state.address : undefined;
  useGoBackWhenEmpty(hasLeft || (state.ready && !address));
  useEffect(() => pageTimer.start(pauses.page, () => setPhase('loading')), [pageTimer]);

  const handle = ({ topic, height }: PageMessage) => {
    if (topic === RNEvents.recalculateNeeded) recalculateNeeded.current = true;
    if (topic !== RNEvents.autoHeight) return;
    const told = height ?? 0;
    if (typeof told !== 'number' || !Number.isFinite(told) || told < 0) return;
    heightTimer.start(pauses.height, () => setPageHeight(told));
  };
  const onMessage = (message: unknown) => {
    if (!message || typeof message !== 'object') return;
    if (modifier.dataHandler) modifier.dataHandler(message, handle);
    else handle(message);
  };
  const onLoad = () => {
    if (recalculateNeeded.current) page.current?.run(measureBody);
    setPhase('loaded');
    // A browser runs no script of ours in another site's page, which then tells no height.
    if (!params.__modifierKey) pageTimer.start(pauses.silence, () => setIsSilent(true));
  };

  const logOnError = webErrorLogger({ url: address, title: params.title });
  const onError: WebPageProps['onError'] = (failure) => {
    logOnError(failure);
    // A later page, to which this one leads, tells for itself.
    if (phase === 'loading') fail();
  };
  const handlers = { shouldLoad: _onShouldStartLoadWithRequest({ logOnError }), onMessage, onLoad, onError };

  const isShown = pageHeight > 0 || isSilent;
  return { modifier, address, phase, isLeaving, isShown, pageHeight, page, handlers, leave };
}
