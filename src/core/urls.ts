import { systemName } from '@/platform/device/device';

import { settings } from './config';
import { toObjectEnum } from './values';

/**
 * The URL schemes that the app is allowed to open. "javascript:", "data:" and "file:" are missing, because they are
 * unsafe.
 */
const allowedSchemes = new Set([
  ...['http', 'https', 'tel', 'telprompt', 'sms', 'mailto', 'geo', 'maps', 'intent', 'itms', 'itms-apps', 'market'],
  ...['twitter', 'fb', 'instagram', 'vnd.youtube', 'fb-messenger', 'viber', 'paymaya', 'gcash'],
]);

const getScheme = (url: string) => /^([a-z][a-z\d+.-]*):/i.exec(url)?.[1]?.toLowerCase();

export const isWebURL = (url: string): boolean => /^https?:\/\//i.test(url);

/** The servers whose URL in the settings begins with "http://". Only the test servers of developers have such URLs. */
const trustedHTTPServers = Object.values(settings).flatMap((value) => /^http:\/\/[^/]+\//.exec(value)?.[0] ?? []);

/** Whether the URL uses https, or leads to a server from the settings. */
export const isSecureURL = (url: string): boolean =>
  /^https:\/\//i.test(url) || trustedHTTPServers.some((server) => url.startsWith(server));

/** Whether the app may open the URL, in a browser or in another app. Unlike `isSecureURL`, also accepts "http:". */
export const hasAllowedScheme = (url: string): boolean => allowedSchemes.has(getScheme(url.trim()) ?? '');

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

type URLType = keyof typeof CommonURLSchemes;

export type URLConfig = {
  type?: URLType;
  /** Whether an iPhone asks before it calls a number. True by default. */
  prompt?: boolean;
  /** The text of an SMS. */
  body?: string;
  /** The fields of an email, such as its subject. */
  extraData?: Record<string, unknown>;
};

/** Opens a URL unchanged. @vocabulary */
export const DefaultURLConfig: URLConfig = { type: 'default' };

const youtubePattern = /^(https?:\/\/)?(www\.)?(m\.)?(youtube\.com|youtu\.be)\//i;

/** How to recognise the type of a URL. The first match counts. */
const typeChecks: [URLType, (url: string) => boolean][] = [
  ['twitter', (url) => /^https?:\/\/([\w-]+\.)*twitter\./i.test(url)],
  ['facebook', (url) => /^(https?:\/\/)?(www\.)?(facebook|fb)\./i.test(url)],
  ['youtube', (url) => youtubePattern.test(url)],
  ['instagram', (url) => /^(https?:\/\/)?(www\.)?instagram\..+/i.test(url)],
  ['url', (url) => isWebURL(url) || /^www\.[^\s/]+\.[a-z\d-]{2,}/i.test(url)],
  // The type "default" means that the URL opens unchanged. Check this before the next types, because a "tel:" URL also
  // contains a number, and a "mailto:" URL an email address.
  ['default', hasAllowedScheme],
  ['phonecall', (url) => /\+?\(?\d{3}\)?[-\s.]?\d{3}[-\s.]?\d{4,7}/.test(url)],
  ['email', (url) => /\S+@\S+\.\S+/.test(url)],
];

export function findSchemaPattern(url: string): { type: URLType } {
  const [type] = typeChecks.find(([, matches]) => matches(url)) ?? ['default'];
  return { type };
}

const webPageTypes: URLType[] = ['url', 'twitter', 'facebook', 'youtube', 'instagram'];

const addWebScheme = (url: string) => (isWebURL(url) ? url : `https://${url}`);

/** Returns the full URL of a web page, even if "https://" is missing. Returns `undefined` for other types of URLs. */
export function toWebURL(url: string): string | undefined {
  const isWebPage = webPageTypes.includes(findSchemaPattern(url).type);
  return isWebPage ? addWebScheme(url) : undefined;
}

const isAndroid = systemName === 'android';

type URLFormatter = (url: string, config: URLConfig) => string;

const formatPhoneCall: URLFormatter = (number, { prompt = true }) => {
  const shouldPrompt = prompt && !isAndroid;
  return shouldPrompt ? `telprompt:${number}` : `tel:${number}`;
};

const formatSMS: URLFormatter = (number, { body }) => {
  if (!body) return `sms:${number}`;
  if (!isAndroid) return `sms:${number}&body=${body}`;
  // On Android, the double encoding is intended.
  return `sms:${number}?body=${encodeURIComponent(encodeURIComponent(body))}`;
};

const formatEmail: URLFormatter = (emailAddress, { extraData = {} }) => {
  const filledFields = Object.entries(extraData).filter(([, value]) => typeof value === 'string' && value !== '');
  const parameters = filledFields.map(([name, value]) => `${name}=${encodeURIComponent(value as string)}`);
  return `mailto:${emailAddress}?${parameters.join('&')}`;
};

const formatTwitter: URLFormatter = (url) => url.replace(/https?/i, 'twitter');

/** The Facebook app can only open pages with a numeric id, so other URLs stay unchanged. */
const formatFacebook: URLFormatter = (url) => {
  const pageId = /profile\.php\?id=(\d+)/.exec(url)?.[1] ?? /(?:^|\/)(\d+)\/*$/.exec(url)?.[1];
  if (!pageId) return url;
  return isAndroid ? `fb://page/${pageId}` : `fb://profile/${pageId}`;
};

/** The Instagram app can only open profiles, so other URLs stay unchanged. */
const formatInstagram: URLFormatter = (url) => {
  const userName = /^(?:(?:https?:\/\/)?(?:www\.)?instagram\.[^/]+\/)?@?([\w.]+)\/*$/i.exec(url)?.[1];
  return userName ? `instagram://user?username=${userName}` : url;
};

const formatYoutube: URLFormatter = (url) => url.replace(youtubePattern, 'vnd.youtube://');

/** For each type of URL, a function that converts the URL so that the right app opens, such as the Facebook app. */
const formatters: Partial<Record<URLType, URLFormatter>> = {
  phonecall: formatPhoneCall,
  sms: formatSMS,
  email: formatEmail,
  url: addWebScheme,
  twitter: formatTwitter,
  facebook: formatFacebook,
  instagram: formatInstagram,
  youtube: formatYoutube,
};

/** Converts a phone number, an email address or a URL to a URL that the phone can open. */
export function parseURL(url = '', config: URLConfig = {}): string {
  const trimmedURL = url.trim();
  if (!trimmedURL) return '';
  const type = config.type ?? findSchemaPattern(trimmedURL).type;
  const formatURL = formatters[type];
  return formatURL ? formatURL(trimmedURL, config) : trimmedURL;
}
