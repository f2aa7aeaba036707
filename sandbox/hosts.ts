/** The hosts that the app talks to. Each has a local name of its own, since addresses are told apart by host. */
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

/** How the names end. All of them have to lead to this machine; a phone knows no names under "localhost". */
const domain = process.env.SANDBOX_DOMAIN || 'tessaline.localhost';

// Short links must not look like API addresses, so no host name may hold another one.
export const originOf = (name: HostName, port: number) => `http://${name}.${domain}:${port}`;

/** The host whose routes answer an address; plain "localhost" is the app, for whoever types it. */
export function findHost(address: string): HostName | undefined {
  const { hostname } = new URL(address);
  const name = hostname.split('.')[0] as HostName;
  if (hostname === 'localhost' || hostname === '127.0.0.1') return 'app';
  return hostNames.includes(name) ? name : undefined;
}
