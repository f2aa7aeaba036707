import axios from 'axios';

// This client doesn't send the app's headers and credentials, because the requests go to other sites.
const client = axios.create({ timeout: 10_000 });

/** Returns the URL after all redirects, or undefined if the response doesn't contain it. */
export async function fetchFinalURL(url: string, headers: Record<string, string> = {}): Promise<string | undefined> {
  const { request } = await client.head(url, { headers }).catch((cause) => {
    throw new Error('Nobody tells where this address leads.', { cause });
  });
  return request.responseURL || undefined;
}

/** Returns the URL after all redirects, and the HTTP status. Rejects only if there is no response. */
export async function followRedirects(method: 'GET' | 'HEAD', url: string) {
  const { request, status } = await client.request({ method, url, validateStatus: null });
  return { status, finalURL: String(request.responseURL) };
}
