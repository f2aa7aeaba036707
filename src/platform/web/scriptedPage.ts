import axios from 'axios';
import { useEffect, useState } from 'react';

import { settings } from '@/core/config';

/** What a phone's web view gives a page: a line to the app, a question before each link, and the app's own script. */
const bridge = (script: string) => `
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') };
addEventListener('message', ({ source, data }) => source === parent && data.run && (0, eval)(data.run));
addEventListener('load', () => (0, eval)(${JSON.stringify(script).replaceAll('<', '\\u003c')}));
addEventListener('click', (event) => {
  const link = event.target.closest('a[href]');
  if (!link || link.protocol === 'javascript:') return;
  event.preventDefault();
  const written = link.getAttribute('href');
  if (written.startsWith('#')) document.getElementById(written.slice(1))?.scrollIntoView();
  else parent.postMessage({ followLink: link.href }, '*');
});`;

const withBridge = (html: string, address: string, script: string) =>
  `<!doctype html><base href="${address.replaceAll('"', '%22')}"><script>${bridge(script)}</script>${html}`;

/**
 * A browser puts no script into another site's frame, so the page is read and shown from its text. Gives undefined while
 * that lasts, and null for a page that is to be shown as it is.
 */
export function useScriptedPage(address: string, html?: string, script?: string): string | null | undefined {
  const [read, setRead] = useState<{ address: string; html: string | null }>();
  const isWanted = !!script && !html && !!address;
  useEffect(() => {
    if (!isWanted) return;
    let isNewest = true;
    void axios
      .get<string>(address, { responseType: 'text', timeout: 10_000, validateStatus: null })
      .then(({ data, headers, status }) => {
        if (/html/.test(String(headers['content-type']))) return data;
        // A refusal is an empty page, in which the script can tell that it finds nothing.
        return status < 400 ? null : '';
      })
      // The app may read every page of its own back end, so that one is lost, and empty like a refusal.
      .catch(() => (address.startsWith(settings.productionURL) ? '' : null))
      .then((text) => isNewest && setRead({ address, html: text }));
    return () => {
      isNewest = false;
    };
  }, [address, isWanted]);

  if (html) return withBridge(html, address, script ?? '');
  if (!isWanted) return null;
  if (read?.address !== address) return undefined;
  return read.html === null ? null : withBridge(read.html, address, script);
}
