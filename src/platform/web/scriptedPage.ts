import axios from 'axios';
import { useEffect, useState } from 'react';

import { settings } from '@/core/config';

/** Creates the code that runs inside the frame and connects its page with the app, as a phone's web view does. */
function createBridge(script: string): string {
  // Escape each "<", because "</script>" would end the script element.
  const quotedScript = JSON.stringify(script).replaceAll('<', '\\u003c');
  // In the frame, `parent` is the window of the app, and `(0, eval)` runs code in the page's global scope.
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
  return `<!doctype html>${baseTag}<script>${createBridge(script)}</script>${html}`;
}

type Page = { url: string; html?: string; script?: string };

type ScriptedPage = {
  isLoading: boolean;
  /** The page's HTML with the `script` that the app adds. */
  scriptedHTML?: string;
};

/** Without `scriptedHTML`, the frame loads the URL itself, and `script` doesn't run. */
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
  if (!needsFetch) return pageWithoutScript;
  // Until the response arrives, `fetchedPage` is undefined or belongs to the previous URL.
  if (fetchedPage?.url !== url) return { isLoading: true };
  if (fetchedPage.html === unreadablePage) return pageWithoutScript;
  return { isLoading: false, scriptedHTML: addBridge(fetchedPage.html, url, script) };
}

/** The HTML for a page that failed to load. The app's `script` runs in this empty page and can report the failure. */
const emptyPage = '';

/** The frame has to load the URL itself, because the app can't read the page or the URL isn't an HTML page. */
const unreadablePage = undefined;

/** Returns the HTML of a page, `emptyPage` if the page has failed to load, or `unreadablePage`. */
function fetchHTML(url: string): Promise<string | undefined> {
  return axios
    .get<string>(url, { responseType: 'text', timeout: 10_000, validateStatus: null })
    .then(({ data: responseText, headers, status }) => {
      const isHTML = /html/.test(String(headers['content-type']));
      // Also show an error page if the site has sent one.
      if (isHTML) return responseText;
      const isErrorStatus = status >= 400;
      return isErrorStatus ? emptyPage : unreadablePage;
    })
    .catch(() => {
      // Other sites may block this cross-origin request, although their page loads in a frame. The back end never does.
      const isBackEndPage = url.startsWith(settings.productionURL);
      return isBackEndPage ? emptyPage : unreadablePage;
    });
}
