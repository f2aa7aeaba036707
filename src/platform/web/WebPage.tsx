import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { parseBody } from '@/core/requests/parseBody';

import { useScriptedPage } from './scriptedPage';
import type { WebPageProps } from './WebPage.types';

const originOf = (address: string) =>
  /^https?:\/\//i.test(address) && URL.canParse(address) ? new URL(address).origin : '';

/** A web page inside a screen. */
export const WebPage = (props: WebPageProps) => <Frame key={props.address} {...props} />;

function Frame({ ref, address, html, script, shouldLoad, onMessage, onLoad, ...page }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [followed, setFollowed] = useState<string>();
  const [reloads, setReloads] = useState(0);
  const present = followed ?? (originOf(address) && address);
  const text = useScriptedPage(present, followed ? undefined : html, script);
  const [steps] = useState(createSteps);

  useImperativeHandle(ref, () => ({
    goBack: () => steps.go(-1),
    goForward: () => steps.go(1),
    reload: () => {
      steps.forget();
      setReloads(reloads + 1);
    },
    run: (code) => {
      if (text) frame.current?.contentWindow?.postMessage({ run: code }, '*');
    },
  }));

  const take = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    if (!source || source !== frame.current?.contentWindow) return;
    const url: unknown = text && data?.followLink;
    if (typeof url === 'string') {
      if ((shouldLoad?.({ url }) ?? true) && originOf(url)) setFollowed(url);
    } else if (page.hearsLaterPages || (text ? originOf(present) : origin) === originOf(address)) {
      onMessage?.(typeof data === 'string' ? parseBody(data) : data);
    }
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => take(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  if (text === undefined) return null;
  // A page that is shown from its text, or comes from the app's own site, would otherwise count as the app.
  const keepsOrigin = !text && ![location.origin, ''].includes(originOf(present));
  return (
    <iframe
      key={`${reloads} ${present}`}
      ref={frame}
      sandbox={`allow-scripts allow-forms allow-popups${keepsOrigin ? ' allow-same-origin' : ''}`}
      allow={page.autoplay ? 'autoplay; fullscreen' : undefined}
      {...(text ? { srcDoc: text } : { src: present || 'about:blank' })}
      title={page.title}
      onLoad={() => {
        steps.arrive();
        onLoad?.();
      }}
      style={{ ...fill, ...(StyleSheet.flatten(page.style) as object) }}
    />
  );
}

/** The pages of a frame stand in the window's own history. They are counted, so that no step leads out of the frame. */
function createSteps() {
  let [place, last, awaited] = [-1, -1, 0];
  return {
    arrive() {
      place += awaited || 1;
      if (!awaited) last = place;
      awaited = 0;
    },
    go(step: 1 | -1) {
      if (awaited || place + step < 0 || place + step > last) return;
      awaited = step;
      history.go(step);
    },
    forget() {
      [place, last, awaited] = [-1, -1, 0];
    },
  };
}

const fill = { border: 0, width: '100%', height: '100%' };
