// The part before the "@" is either words separated by dots, or any text in quotes.
const word = String.raw`[a-z0-9!#$%&'*+/=?^_\x60{|}~[\]\\-]+`;
const quotedText = String.raw`"[^\0\n\r\x80-\uffff]*"`;
const localPart = String.raw`(?:${word}(?:\.${word})*|${quotedText})`;

// The part after the "@" is either a domain name such as "example.com", or an IP address in brackets.
const domainLabel = '[a-z0-9](?:[a-z0-9-]*[a-z0-9])?';
const topLevelDomain = '[a-z0-9]{2}(?:[a-z0-9-]*[a-z0-9])?';
const domainName = String.raw`(?:${domainLabel}\.)+${topLevelDomain}`;
const ipNumber = String.raw`(?:25[0-5]|2[0-4]\d|[01]?\d\d?)`;
// The IP address can also end with a name, a colon and any text, as in "[1.2.3.tag-1:text]".
const taggedText = String.raw`[a-z0-9-]*[a-z0-9]:(?:[^\0\t\n\r \x80-\uffff]|\\[\t ])+`;
const ipAddress = String.raw`\[(?:${ipNumber}\.){3}(?:${ipNumber}|${taggedText})\]`;

const emailPattern = new RegExp(`^${localPart}@(?:${domainName}|${ipAddress})$`, 'i');

export const emailValidator = (text: string): boolean => emailPattern.test(text);
