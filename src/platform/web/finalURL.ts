import axios from 'axios';

// These requests go to other sites, so they use a client without the app's headers and credentials.
const client = axios.create({ timeout: 10_000 });

/** Returns the URL after all redirects, or undefined if the response doesn't contain it. */
export async function fetchFinalURL(url: string, headers: Record<string, string> = {}): Promise<string | undefined> {
  const { request } = await client.head(url, { headers }).catch((cause) => {
    throw new Error('Nobody tells where this address leads.', { cause });
  });
  return request.responseURL || undefined;
}

/** Returns the final URL and its status, which can be an error status. Rejects only if there is no response. */
export async function followRedirects(method: 'GET' | 'HEAD', url: string) {
  const { request, status } = await client.request({ method, url, validateStatus: null });
  return { status, finalURL: String(request.responseURL) };
}
