import axios from 'axios';

// A client of its own: nothing that the app says to its back end may reach a foreign address.
const client = axios.create({ timeout: 10_000 });

/** Where an address leads after all redirects; undefined when the answer doesn't tell. */
export async function fetchFinalURL(address: string, headers: Record<string, string> = {}) {
  const { request } = await client.head(address, { headers }).catch((cause) => {
    throw new Error('Nobody tells where this address leads.', { cause });
  });
  return (request.responseURL as string | undefined) || undefined;
}

/** What stands where an address leads, good or bad; rejects when nothing answers. */
export async function followRedirects(method: 'GET' | 'HEAD', address: string) {
  const { request, status } = await client.request({ method, url: address, validateStatus: null });
  return { status, address: String(request.responseURL) };
}
