import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { parseBody } from '@/core/requests/parseBody';

import { useScriptedPage } from './scriptedPage';
import type { WebPageProps } from './WebPage.types';

/** Returns an empty string if the URL isn't an http or https URL. */
function getOrigin(url: string): string {
  const isWebPage = /^https?:\/\//i.test(url) && URL.canParse(url);
  return isWebPage ? new URL(url).origin : '';
}

export const WebPage = (props: WebPageProps) => <Frame key={props.url} {...props} />;

function Frame({ ref, url: pageURL, html, script, shouldLoad, onMessage, onLoad, ...props }: WebPageProps) {
  const frameRef = useRef<HTMLIFrameElement>(null);
  const [linkURL, setLinkURL] = useState<string>();
  const [reloadCount, setReloadCount] = useState(0);
  const [frameHistory] = useState(createFrameHistory);
  const initialURL = getOrigin(pageURL) ? pageURL : '';
  const currentURL = linkURL ?? initialURL;
  // `html` only replaces the first page, not the linked pages.
  const currentHTML = linkURL ? undefined : html;
  // `scriptedHTML` is the page's HTML with code of the app. If it is undefined, the frame loads the URL itself.
  const { isLoading, scriptedHTML } = useScriptedPage({ url: currentURL, html: currentHTML, script });

  useImperativeHandle(ref, () => ({
    goBack: () => frameHistory.go(-1),
    goForward: () => frameHistory.go(1),
    reload: () => {
      frameHistory.reset();
      setReloadCount(reloadCount + 1);
    },
    run: (code) => {
      if (scriptedHTML) frameRef.current?.contentWindow?.postMessage({ run: code }, '*');
    },
  }));

  const followLink = (url: string) => {
    const isAllowed = shouldLoad?.({ url }) ?? true;
    if (isAllowed && getOrigin(url)) setLinkURL(url);
  };
  const handleMessage = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    if (!source || source !== frameRef.current?.contentWindow) return;
    // `data.followLink` is the URL of a pressed link. Only the code that the app has added to `scriptedHTML` sends it.
    const pressedURL: unknown = scriptedHTML && data?.followLink;
    if (typeof pressedURL === 'string') {
      followLink(pressedURL);
      return;
    }
    // A frame with `scriptedHTML` has no origin of its own.
    const senderOrigin = scriptedHTML ? getOrigin(currentURL) : origin;
    const isAllowedSender = props.acceptsMessagesFromLaterPages || senderOrigin === getOrigin(pageURL);
    if (isAllowedSender) onMessage?.(typeof data === 'string' ? parseBody(data) : data);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => handleMessage(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  if (isLoading) return null;
  // With `allow-same-origin`, `scriptedHTML` and pages from the app's server could read the app's data.
  const currentOrigin = getOrigin(currentURL);
  const isOtherSite = currentOrigin !== '' && currentOrigin !== location.origin;
  const canKeepOrigin = isOtherSite && !scriptedHTML;
  const permissions = 'allow-scripts allow-forms allow-popups';
  return (
    <iframe
      // A new key creates a new frame, which loads the page again.
      key={`${reloadCount} ${currentURL}`}
      ref={frameRef}
      sandbox={canKeepOrigin ? `${permissions} allow-same-origin` : permissions}
      allow={props.autoplay ? 'autoplay; fullscreen' : undefined}
      {...(scriptedHTML ? { srcDoc: scriptedHTML } : { src: currentURL || 'about:blank' })}
      title={props.title}
      onLoad={() => {
        frameHistory.handleLoad();
        onLoad?.();
      }}
      style={{ ...frameStyle, ...(StyleSheet.flatten(props.style) as object) }}
    />
  );
}

/**
 * The browser adds the frame's pages to the history of the whole window. Count these pages, so that going back or
 * forward never leaves the frame.
 */
function createFrameHistory() {
  let currentIndex = -1;
  let lastIndex = -1;
  /** While the frame goes back, -1. While it goes forward, 1. Undefined when the page has loaded. */
  let pendingStep: -1 | 1 | undefined;
  return {
    handleLoad() {
      if (pendingStep) {
        // The user has gone back or forward, so the history has no new page.
        currentIndex += pendingStep;
        pendingStep = undefined;
        return;
      }
      // A new page replaces the pages to which the user could go forward.
      currentIndex += 1;
      lastIndex = currentIndex;
    },
    go(step: -1 | 1) {
      const newIndex = currentIndex + step;
      const isInFrame = newIndex >= 0 && newIndex <= lastIndex;
      if (pendingStep || !isInFrame) return;
      pendingStep = step;
      history.go(step);
    },
    reset() {
      currentIndex = -1;
      lastIndex = -1;
      pendingStep = undefined;
    },
  };
}

const frameStyle = { border: 0, width: '100%', height: '100%' };
