import axios from 'axios';
import { useEffect, useState } from 'react';

import { settings } from '@/core/config';

/**
 * Code that gives a page in a frame what a phone's web view gives it: it sends messages to the app, runs the app's
 * `script`, and lets the app decide about each link. `(0, eval)` runs code in the global scope of the page. A "<" in
 * the script is escaped, because "</script>" would end the code.
 */
const createBridge = (script: string) => `
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') };
addEventListener('message', ({ source, data }) => source === parent && data.run && (0, eval)(data.run));
addEventListener('load', () => (0, eval)(${JSON.stringify(script).replaceAll('<', '\\u003c')}));
addEventListener('click', (event) => {
  const link = event.target.closest('a[href]');
  if (!link || link.protocol === 'javascript:') return;
  event.preventDefault();
  const href = link.getAttribute('href');
  if (href.startsWith('#')) document.getElementById(href.slice(1))?.scrollIntoView();
  else parent.postMessage({ followLink: link.href }, '*');
});`;

function addBridge(html: string, url: string, script: string): string {
  const baseTag = `<base href="${url.replaceAll('"', '%22')}">`;
  return `<!doctype html>${baseTag}<script>${createBridge(script)}</script>${html}`;
}

type Page = { url: string; html?: string; script?: string };

type ScriptedPage = {
  isLoading: boolean;
  /** The page with the app's script. Undefined if the frame has to load the URL itself, without the script. */
  scriptedHTML?: string;
};

/**
 * Adds the app's script to a page. A browser runs no scripts of the app in a frame that shows another site. So this
 * hook fetches the HTML of the page, unless `html` is given, and the frame shows the changed HTML.
 */
export function useScriptedPage({ url, html, script }: Page): ScriptedPage {
  const [fetchedPage, setFetchedPage] = useState<{ url: string; html: string | undefined }>();
  const needsFetch = !!script && !html && !!url;
  useEffect(() => {
    if (!needsFetch) return;
    let isCancelled = false;
    void fetchHTML(url).then((fetchedHTML) => {
      if (!isCancelled) setFetchedPage({ url, html: fetchedHTML });
    });
    return () => {
      isCancelled = true;
    };
  }, [url, needsFetch]);

  if (html) return { isLoading: false, scriptedHTML: addBridge(html, url, script ?? '') };
  if (!needsFetch) return { isLoading: false };
  if (fetchedPage?.url !== url) return { isLoading: true };
  if (fetchedPage.html === undefined) return { isLoading: false };
  return { isLoading: false, scriptedHTML: addBridge(fetchedPage.html, url, script) };
}

/** Replaces a page that failed to load. The app's script still runs, finds no content and can report that. */
const emptyPage = '';

/** Returns undefined if the URL isn't an HTML page, or if its site doesn't let the app read it. */
function fetchHTML(url: string): Promise<string | undefined> {
  return (
    axios
      .get<string>(url, { responseType: 'text', timeout: 10_000, validateStatus: null })
      .then(({ data: responseText, headers, status }) => {
        const isHTML = /html/.test(String(headers['content-type']));
        if (isHTML) return responseText;
        const isErrorStatus = status >= 400;
        return isErrorStatus ? emptyPage : undefined;
      })
      // The back end lets the app read all of its pages. If one of them can't be read, it has failed to load.
      .catch(() => (url.startsWith(settings.productionURL) ? emptyPage : undefined))
  );
}
