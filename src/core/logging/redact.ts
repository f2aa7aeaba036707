/** Credentials and one-time codes, in lower case and without separators. */
const secret =
  /(accesstoken|verifytoken|confirmationtoken|captchatoken|updatetoken|reservationtoken|jwetoken|rtctoken|fcmtoken|devicetoken|password)$|^(code|otp|accesscode|authorization|apikey|deviceid)$/;

/** Who somebody is and how they are. */
const personal =
  /^((first|middle|last|full|patient)name|birth(date|day)|age|gender|(mobile|phone)?number|mobile|email|address|memberid|loacode|complaints?|diagnosis|symptoms|summary|remarks|notes|answers?|measurements?|(weight|height|temperature)|messages?text)$/;

const isHidden = (field: string) => {
  const name = field.toLowerCase().replace(/[^a-z\d]/g, '');
  return secret.test(name) || personal.test(name);
};

/** Addresses often carry a signature or a code behind the question mark. */
export const withoutQuery = (address: string) => address.replace(/[?#].*/s, '');

/** Of a text in a report, in characters: the search for addresses takes long in a long one. */
const longestText = 4000;

export const withoutQueries = (text: string) =>
  text.slice(0, longestText).replace(/([a-z][a-z\d+.-]*:\/\/[^\s"'?#]*)[?#][^\s"']*/gi, '$1');

/** A value as a report may show it, as JSON. Missing values show, hidden fields do not. */
export function redactedText(value: unknown): string {
  try {
    return JSON.stringify(value, redactField) ?? '';
  } catch (failure) {
    return `"unreadable: ${failure instanceof Error ? failure.message : ''}"`;
  }
}

function redactField(field: string, value: unknown): unknown {
  if (value === undefined) return '__UNDEFINED_STRING';
  if (isHidden(field)) return undefined;
  if (value instanceof Error) return { name: value.name, message: value.message };
  return typeof value === 'string' ? withoutQueries(value) : value;
}
