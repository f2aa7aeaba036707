import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet } from 'react-native';

import type { WebPageProps } from './WebPage.types';

/** A web page inside a screen. */
export function WebPage({ address, title, onMessage, onLoad, style }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  const take = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    if (source === frame.current?.contentWindow && origin === new URL(address).origin) onMessage?.(data);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => take(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  return (
    <iframe
      ref={frame}
      src={address}
      title={title}
      onLoad={onLoad}
      style={{ ...fill, ...(StyleSheet.flatten(style) as object) }}
    />
  );
}

const fill = { border: 0, width: '100%', height: '100%' };
