import axios from 'axios';
import { useEffect, useState } from 'react';

import { settings } from '@/core/config';

/** Creates code that connects the page in the frame with the app, as a phone's web view does. */
function createBridgeCode(script: string): string {
  // Escape each "<", because "</script>" would end the script element.
  const quotedScript = JSON.stringify(script).replaceAll('<', '\\u003c');
  // The code in all these strings runs in the frame. There, `parent` is the window of the app, and `(0, eval)` runs
  // code in the page's global scope.
  const sendMessagesToApp = `window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') };`;
  const runCodeFromApp = `addEventListener('message', ({ source, data }) => {
  if (source === parent && data.run) (0, eval)(data.run);
});`;
  const runScriptAfterLoading = `addEventListener('load', () => (0, eval)(${quotedScript}));`;
  const openLinksThroughApp = `addEventListener('click', (event) => {
  const link = event.target.closest('a[href]');
  if (!link || link.protocol === 'javascript:') return;
  event.preventDefault();
  const href = link.getAttribute('href');
  if (href.startsWith('#')) document.getElementById(href.slice(1))?.scrollIntoView();
  else parent.postMessage({ followLink: link.href }, '*');
});`;
  return [sendMessagesToApp, runCodeFromApp, runScriptAfterLoading, openLinksThroughApp].join('\n');
}

function addBridge(html: string, url: string, script: string): string {
  const baseTag = `<base href="${url.replaceAll('"', '%22')}">`;
  return `<!doctype html>${baseTag}<script>${createBridgeCode(script)}</script>${html}`;
}

type Page = { url: string; html?: string; script?: string };

type ScriptedPage = {
  isLoading: boolean;
  scriptedHTML?: string;
};

/** Without `scriptedHTML`, the frame loads the URL itself, and `script` doesn't run. */
const pageLoadedByFrame: ScriptedPage = { isLoading: false };

/**
 * Returns the HTML of a page with the app's script. Fetches the HTML if `html` is missing, because the app can't run a
 * script in a frame that loads another site.
 */
export function useScriptedPage({ url, html, script }: Page): ScriptedPage {
  const [fetchedPage, setFetchedPage] = useState<{ url: string; html: string | undefined }>();
  const needsFetch = !html && !!script && !!url;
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
  if (!needsFetch) return pageLoadedByFrame;
  // Until the response arrives, `fetchedPage` is undefined or belongs to the previous URL.
  const isFetching = fetchedPage?.url !== url;
  if (isFetching) return { isLoading: true };
  const { html: fetchedHTML } = fetchedPage;
  if (fetchedHTML === undefined) return pageLoadedByFrame;
  return { isLoading: false, scriptedHTML: addBridge(fetchedHTML, url, script) };
}

/** An empty page in place of a failed one, so that `script` still runs and can report the failure. */
const failedPageHTML = '';

/** Returns undefined if the frame has to load the page itself. */
function fetchHTML(url: string): Promise<string | undefined> {
  return axios
    .get<string>(url, { responseType: 'text', timeout: 10_000, validateStatus: null })
    .then(({ data: responseText, headers, status }) => {
      const isHTML = /html/.test(String(headers['content-type']));
      // This includes the site's own error pages.
      if (isHTML) return responseText;
      const hasFailed = status >= 400;
      return hasFailed ? failedPageHTML : undefined;
    })
    .catch(() => {
      const isBackEndPage = url.startsWith(settings.productionURL);
      if (isBackEndPage) return failedPageHTML;
      // Perhaps the site only blocks cross-origin requests, and the frame can load the page.
      return undefined;
    });
}
