const atom = String.raw`[a-z0-9!#$%&'*+/=?^_\x60{|}~[\]\\-]+`;
const quoted = String.raw`"[^\0\n\r\x80-\uffff]*"`;

const label = '[a-z0-9](?:[a-z0-9-]*[a-z0-9])?';
const lastLabel = '[a-z0-9]{2}(?:[a-z0-9-]*[a-z0-9])?';

const byte = String.raw`(?:25[0-5]|2[0-4]\d|[01]?\d\d?)`;
const tagged = String.raw`[a-z0-9-]*[a-z0-9]:(?:[^\0\t\n\r \x80-\uffff]|\\[\t ])+`;

const local = String.raw`(?:${atom}(?:\.${atom})*|${quoted})`;
const domain = String.raw`(?:(?:${label}\.)+${lastLabel}|\[(?:${byte}\.){3}(?:${byte}|${tagged})\])`;
const address = new RegExp(`^${local}@${domain}$`, 'i');

/** Whether a text is one e-mail address and nothing else. */
export const emailValidator = (text: string): boolean => address.test(text);
