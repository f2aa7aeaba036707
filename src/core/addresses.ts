import { systemName } from '@/platform/device';

/** What the app may hand to the system to open. Web pages only by http and https, never scripts, data or files. */
const allowedSchemes = new Set([
  ...['http', 'https', 'tel', 'telprompt', 'sms', 'mailto', 'geo', 'maps', 'intent', 'itms', 'itms-apps', 'market'],
  ...['twitter', 'fb', 'instagram', 'vnd.youtube', 'fb-messenger', 'viber', 'paymaya'],
]);

const schemeOf = (address: string) => /^([a-z][a-z\d+.-]*):/i.exec(address)?.[1]?.toLowerCase();

const isWebAddress = (address: string): boolean => /^https?:\/\//i.test(address);

export const isAllowedAddress = (address: string): boolean => allowedSchemes.has(schemeOf(address.trim()) ?? '');

type AddressType = 'default' | 'url' | 'phonecall' | 'email' | 'sms' | 'twitter' | 'facebook' | 'youtube' | 'instagram';

export type AddressConfig = {
  type?: AddressType;
  /** Whether an iPhone asks before it dials; it does unless this is false. */
  prompt?: boolean;
  /** The text of an SMS. */
  body?: string;
  /** Fields of a mail, such as its subject. */
  extraData?: Record<string, unknown>;
};

const youtube = /^(https?:\/\/)?(www\.)?(m\.)?(youtube\.com|youtu\.be)\//i;

/** The first rule that fits gives an address its type. */
const rules: [AddressType, (address: string) => boolean][] = [
  ['twitter', (address) => /^https?:\/\/([\w-]+\.)*twitter\./i.test(address)],
  ['facebook', (address) => /^(https?:\/\/)?(www\.)?(facebook|fb)\./i.test(address)],
  ['youtube', (address) => youtube.test(address)],
  ['instagram', (address) => /^(https?:\/\/)?(www\.)?instagram\../i.test(address)],
  ['url', (address) => isWebAddress(address) || /^www\.[^\s/]+\.[a-z\d-]{2,}/i.test(address)],
  // Already complete: "tel:…" holds a number and "mailto:…" an address too.
  ['default', isAllowedAddress],
  ['phonecall', (address) => /\+?\(?\d{3}\)?[-\s.]?\d{3}[-\s.]?\d{4,7}/.test(address)],
  ['email', (address) => /\S+@\S+\.\S+/.test(address)],
];

const typeOf = (address: string): AddressType => rules.find(([, fits]) => fits(address))?.[0] ?? 'default';

const pageTypes: AddressType[] = ['url', 'twitter', 'facebook', 'youtube', 'instagram'];

const withScheme = (address: string) => (isWebAddress(address) ? address : `https://${address}`);

/** The web page that an address names, also when it was written without "https://". */
export const pageOf = (address: string): string | undefined =>
  pageTypes.includes(typeOf(address)) ? withScheme(address) : undefined;

const onAndroid = systemName === 'android';

/** What opens an address best: the dialler, the mail program, or the network's own app. */
const formats: Partial<Record<AddressType, (address: string, config: AddressConfig) => string>> = {
  phonecall: (number, { prompt }) => (onAndroid || prompt === false ? `tel:${number}` : `telprompt:${number}`),
  sms(number, { body }) {
    if (!body) return `sms:${number}`;
    return onAndroid
      ? `sms:${number}?body=${encodeURIComponent(encodeURIComponent(body))}`
      : `sms:${number}&body=${body}`;
  },
  email(address, { extraData = {} }) {
    const fields = Object.entries(extraData).filter(([, value]) => typeof value === 'string' && value !== '');
    return `mailto:${address}?${fields.map(([key, value]) => `${key}=${encodeURIComponent(value as string)}`).join('&')}`;
  },
  url: withScheme,
  twitter: (address) => address.replace(/https?/i, 'twitter'),
  facebook(address) {
    const id = /profile\.php\?id=(\d+)/.exec(address)?.[1] ?? /(?:^|\/)(\d+)\/*$/.exec(address)?.[1];
    return id ? `fb://${onAndroid ? 'page' : 'profile'}/${id}` : address;
  },
  instagram(address) {
    const name = /^(?:(?:https?:\/\/)?(?:www\.)?instagram\.[^/]+\/)?@?([\w.]+)\/*$/i.exec(address)?.[1];
    return name ? `instagram://user?username=${name}` : address;
  },
  youtube: (address) => address.replace(youtube, 'vnd.youtube://'),
};

/** The address to open for what a person or a server wrote. Without a type in `config` it is recognised. */
export function parseURL(url = '', config: AddressConfig = {}): string {
  const address = url.trim();
  if (!address) return '';
  const type = config.type ?? typeOf(address);
  return formats[type]?.(address, config) ?? address;
}
