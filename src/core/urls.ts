import { systemName } from '@/platform/device/device';

import { settings } from './config';
import { toObjectEnum } from './values';

/** What the app may hand to the system to open. Web pages only by http and https, never scripts, data or files. */
const allowedSchemes = new Set([
  ...['http', 'https', 'tel', 'telprompt', 'sms', 'mailto', 'geo', 'maps', 'intent', 'itms', 'itms-apps', 'market'],
  ...['twitter', 'fb', 'instagram', 'vnd.youtube', 'fb-messenger', 'viber', 'paymaya', 'gcash'],
]);

const schemeOf = (address: string) => /^([a-z][a-z\d+.-]*):/i.exec(address)?.[1]?.toLowerCase();

export const isWebURL = (address: string): boolean => /^https?:\/\//i.test(address);

/** What the settings name without https, as only those for the sandbox do. */
const plainSites = Object.values(settings).flatMap((value) => /^http:\/\/[^/]+\//.exec(value)?.[0] ?? []);

/** By https, or on a site that the settings name without it. */
export const isSecureURL = (address: string): boolean =>
  /^https:\/\//i.test(address) || plainSites.some((site) => address.startsWith(site));

export const isAllowedURL = (address: string): boolean => allowedSchemes.has(schemeOf(address.trim()) ?? '');

/** The kinds of addresses. */
const CommonURLSchemes = toObjectEnum([
  'default',
  'url',
  'phonecall',
  'email',
  'sms',
  'twitter',
  'facebook',
  'youtube',
  'instagram',
]);

type AddressType = keyof typeof CommonURLSchemes;

export type URLConfig = {
  type?: AddressType;
  /** Whether an iPhone asks before it dials; it does unless this is false. */
  prompt?: boolean;
  /** The text of an SMS. */
  body?: string;
  /** Fields of a mail, such as its subject. */
  extraData?: Record<string, unknown>;
};

/** Opens an address as it stands. @vocabulary */
export const DefaultURLConfig: URLConfig = { type: 'default' };

const youtube = /^(https?:\/\/)?(www\.)?(m\.)?(youtube\.com|youtu\.be)\//i;

/** The first rule that fits gives an address its type. */
const PATTERNS: [AddressType, (address: string) => boolean][] = [
  ['twitter', (address) => /^https?:\/\/([\w-]+\.)*twitter\./i.test(address)],
  ['facebook', (address) => /^(https?:\/\/)?(www\.)?(facebook|fb)\./i.test(address)],
  ['youtube', (address) => youtube.test(address)],
  ['instagram', (address) => /^(https?:\/\/)?(www\.)?instagram\../i.test(address)],
  ['url', (address) => isWebURL(address) || /^www\.[^\s/]+\.[a-z\d-]{2,}/i.test(address)],
  // Already complete: "tel:…" holds a number and "mailto:…" an address too.
  ['default', isAllowedURL],
  ['phonecall', (address) => /\+?\(?\d{3}\)?[-\s.]?\d{3}[-\s.]?\d{4,7}/.test(address)],
  ['email', (address) => /\S+@\S+\.\S+/.test(address)],
];

export const findSchemaPattern = (address: string): { type: AddressType } => ({
  type: PATTERNS.find(([, fits]) => fits(address))?.[0] ?? 'default',
});

const pageTypes: AddressType[] = ['url', 'twitter', 'facebook', 'youtube', 'instagram'];

const withScheme = (address: string) => (isWebURL(address) ? address : `https://${address}`);

/** The web page that an address names, also when it was written without "https://". */
export const toWebURL = (address: string): string | undefined =>
  pageTypes.includes(findSchemaPattern(address).type) ? withScheme(address) : undefined;

const onAndroid = systemName === 'android';

type Formatter = (address: string, config: URLConfig) => string;

const CallFormatter: Formatter = (number, { prompt }) =>
  onAndroid || prompt === false ? `tel:${number}` : `telprompt:${number}`;

const SMSFormatter: Formatter = (number, { body }) => {
  if (!body) return `sms:${number}`;
  return onAndroid
    ? `sms:${number}?body=${encodeURIComponent(encodeURIComponent(body))}`
    : `sms:${number}&body=${body}`;
};

const EmailFormatter: Formatter = (address, { extraData = {} }) => {
  const fields = Object.entries(extraData).filter(([, value]) => typeof value === 'string' && value !== '');
  return `mailto:${address}?${fields.map(([key, value]) => `${key}=${encodeURIComponent(value as string)}`).join('&')}`;
};

const TwitterFormatter: Formatter = (address) => address.replace(/https?/i, 'twitter');

const FacebookFormatter: Formatter = (address) => {
  const id = /profile\.php\?id=(\d+)/.exec(address)?.[1] ?? /(?:^|\/)(\d+)\/*$/.exec(address)?.[1];
  return id ? `fb://${onAndroid ? 'page' : 'profile'}/${id}` : address;
};

const InstagramFormatter: Formatter = (address) => {
  const name = /^(?:(?:https?:\/\/)?(?:www\.)?instagram\.[^/]+\/)?@?([\w.]+)\/*$/i.exec(address)?.[1];
  return name ? `instagram://user?username=${name}` : address;
};

const YoutubeFormatter: Formatter = (address) => address.replace(youtube, 'vnd.youtube://');

/** What opens an address best: the dialler, the mail program, or the network's own app. */
const URLFormatter: Partial<Record<AddressType, Formatter>> = {
  phonecall: CallFormatter,
  sms: SMSFormatter,
  email: EmailFormatter,
  url: withScheme,
  twitter: TwitterFormatter,
  facebook: FacebookFormatter,
  instagram: InstagramFormatter,
  youtube: YoutubeFormatter,
};

/** The address to open for what a person or a server wrote. Without a type in `config` it is recognised. */
export function parseURL(url = '', config: URLConfig = {}): string {
  const address = url.trim();
  if (!address) return '';
  const type = config.type ?? findSchemaPattern(address).type;
  return URLFormatter[type]?.(address, config) ?? address;
}
