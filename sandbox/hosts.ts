/**
 * The hosts that the app sends requests to. Each needs its own subdomain, because the app distinguishes URLs by host.
 */
const hostNames = [
  'app',
  'api',
  'staging',
  'directory',
  'go',
  'pay',
  'site',
  'captcha',
  'flags',
  'insight',
  'files',
  'places',
] as const;

export type HostName = (typeof hostNames)[number];

/**
 * The domain of all hosts, as in "api.tessaline.localhost". All its subdomains must resolve to this machine. Phones
 * can't resolve names that end in "localhost", so they need another domain.
 */
const domain = process.env.SANDBOX_DOMAIN || 'tessaline.localhost';

// The app rejects short links whose URL contains the API's host. So no name may end with "api":
// "linkapi.tessaline.localhost" contains "api.tessaline.localhost".
export const getOrigin = (name: HostName, port: number) => `http://${name}.${domain}:${port}`;

/**
 * Returns the host that a URL belongs to. "localhost" without a subdomain belongs to the app, because this URL is easy
 * to type.
 */
export function findHost(url: string): HostName | undefined {
  const { hostname } = new URL(url);
  if (hostname === 'localhost' || hostname === '127.0.0.1') return 'app';
  const subdomain = hostname.split('.')[0] as HostName;
  return hostNames.includes(subdomain) ? subdomain : undefined;
}
