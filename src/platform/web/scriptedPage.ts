import axios from 'axios';
import { useEffect, useState } from 'react';

import { settings } from '@/core/config';

/**
 * Creates the code that connects a page in a frame with the app, as a phone's web view does. The code runs the app's
 * `script`, sends the page's messages to the app, and asks the app to follow pressed links.
 */
function createBridge(script: string): string {
  // Escape each "<", because "</script>" would end the script element.
  const quotedScript = JSON.stringify(script).replaceAll('<', '\\u003c');
  // In the page, `parent` is the window of the app, and `(0, eval)` runs code in the page's global scope.
  return `
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') };
addEventListener('message', ({ source, data }) => source === parent && data.run && (0, eval)(data.run));
addEventListener('load', () => (0, eval)(${quotedScript}));
addEventListener('click', (event) => {
  const link = event.target.closest('a[href]');
  if (!link || link.protocol === 'javascript:') return;
  event.preventDefault();
  const href = link.getAttribute('href');
  if (href.startsWith('#')) document.getElementById(href.slice(1))?.scrollIntoView();
  else parent.postMessage({ followLink: link.href }, '*');
});`;
}

function addBridge(html: string, url: string, script: string): string {
  const baseTag = `<base href="${url.replaceAll('"', '%22')}">`;
  return `<!doctype html>${baseTag}<script>${createBridge(script)}</script>${html}`;
}

type Page = { url: string; html?: string; script?: string };

type ScriptedPage = {
  isLoading: boolean;
  /** The page with the app's script. */
  scriptedHTML?: string;
};

/** Without `scriptedHTML`, the frame loads the URL itself, and the app's script doesn't run. */
const pageWithoutScript: ScriptedPage = { isLoading: false };

/**
 * Returns the HTML of a page with the app's script. Fetches the HTML if `html` is missing, because the app can't run a
 * script in a frame that loads another site.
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

  // Add the bridge even without a `script`, because it also sends messages and pressed links to the app.
  if (html) return { isLoading: false, scriptedHTML: addBridge(html, url, script ?? '') };
  if (!script || !url) return pageWithoutScript;
  const isFetching = fetchedPage?.url !== url;
  if (isFetching) return { isLoading: true };
  const { html: fetchedHTML } = fetchedPage;
  const isUnreadable = fetchedHTML === undefined;
  if (isUnreadable) return pageWithoutScript;
  return { isLoading: false, scriptedHTML: addBridge(fetchedHTML, url, script) };
}

/** The HTML for a page that failed to load. The app's `script` runs in this empty page and can report the failure. */
const emptyPage = '';

/**
 * Returns the HTML of a page, or one of these:
 * - `emptyPage` if the page has failed to load
 * - undefined if the frame has to load the URL itself, because the URL isn't an HTML page or its site doesn't allow
 *   cross-origin requests
 */
function fetchHTML(url: string): Promise<string | undefined> {
  return axios
    .get<string>(url, { responseType: 'text', timeout: 10_000, validateStatus: null })
    .then(({ data: responseText, headers, status }) => {
      const isHTML = /html/.test(String(headers['content-type']));
      if (isHTML) return responseText;
      const isErrorStatus = status >= 400;
      return isErrorStatus ? emptyPage : undefined;
    })
    .catch(() => {
      // The back end allows cross-origin requests, so this page has failed to load. Other sites may not allow such
      // requests.
      const isBackEndPage = url.startsWith(settings.productionURL);
      return isBackEndPage ? emptyPage : undefined;
    });
}
