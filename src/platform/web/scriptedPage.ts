import axios from 'axios';
import { useEffect, useState } from 'react';

import { settings } from '@/core/config';

/** Creates code that connects the page in the frame with the app, as a phone's web view does. */
function createBridgeCode(script: string): string {
  // Escape each "<", because "</script>" would end the script element.
  const quotedScript = JSON.stringify(script).replaceAll('<', '\\u003c');
  // The code in all these strings runs in the frame. There, `parent` is the window of the app, and `(0, eval)` runs
  // code in the page's global scope.
  const messageCode = `window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') };`;
  const remoteRunCode = `addEventListener('message', ({ source, data }) => {
  if (source === parent && data.run) (0, eval)(data.run);
});`;
  const scriptCode = `addEventListener('load', () => (0, eval)(${quotedScript}));`;
  const linkCode = `addEventListener('click', (event) => {
  const link = event.target.closest('a[href]');
  if (!link || link.protocol === 'javascript:') return;
  event.preventDefault();
  const href = link.getAttribute('href');
  if (href.startsWith('#')) document.getElementById(href.slice(1))?.scrollIntoView();
  else parent.postMessage({ followLink: link.href }, '*');
});`;
  return [messageCode, remoteRunCode, scriptCode, linkCode].join('\n');
}

/** Adds code that runs `script` in the page, and sends the page's messages and pressed links to the app. */
function addBridge(html: string, url: string, script: string): string {
  const baseTag = `<base href="${url.replaceAll('"', '%22')}">`;
  return `<!doctype html>${baseTag}<script>${createBridgeCode(script)}</script>${html}`;
}

type Page = { url: string; html?: string; script?: string };

type ScriptedPage = {
  isLoading: boolean;
  /** If this is undefined after loading, the frame loads the URL itself, and `script` doesn't run. */
  scriptedHTML?: string;
};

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

  // Until the response arrives, `fetchedPage` is undefined or belongs to the previous URL.
  const isFetching = needsFetch && fetchedPage?.url !== url;
  if (isFetching) return { isLoading: true };
  const fetchedHTML = needsFetch ? fetchedPage?.html : undefined;
  const pageHTML = html || fetchedHTML;
  if (pageHTML === undefined) return { isLoading: false };
  return { isLoading: false, scriptedHTML: addBridge(pageHTML, url, script ?? '') };
}

/** An empty page in place of a failed one, so that `script` still runs and can report the failure. */
const failedPageHTML = '';

/** Returns undefined if the app can't get the page's HTML, but a frame can perhaps show the URL. */
function fetchHTML(url: string): Promise<string | undefined> {
  return axios
    .get<string>(url, { responseType: 'text', timeout: 10_000, validateStatus: null })
    .then(({ data: responseText, headers, status }) => {
      const isHTML = /html/.test(String(headers['content-type']));
      // Check this before the status, because a site's error page is also HTML.
      if (isHTML) return responseText;
      const hasFailed = status >= 400;
      if (hasFailed) return failedPageHTML;
      // The URL is another kind of file, which the frame loads itself.
      return undefined;
    })
    .catch(() => {
      const isBackEndPage = url.startsWith(settings.productionURL);
      if (isBackEndPage) return failedPageHTML;
      // If the site only blocks cross-origin requests, a frame can still load the page.
      return undefined;
    });
}
