/**
 * Matches the names of fields with credentials or one-time codes. Expects the names in lower case and without
 * separators.
 */
const secretFieldName =
  /(accesstoken|verifytoken|confirmationtoken|captchatoken|updatetoken|reservationtoken|jwetoken|rtctoken|fcmtoken|devicetoken|password)$|^(code|otp|accesscode|authorization|apikey|deviceid)$/;

/** Matches the names of fields with personal or medical data. */
const personalFieldName =
  /^((first|middle|last|full|patient)name|birth(date|day)|age|gender|(mobile|phone)?number|mobile|email|address|memberid|loacode|complaints?|diagnosis|symptoms|summary|remarks|notes|answers?|measurements?|(weight|height|temperature)|messages?text)$/;

function isPrivateField(fieldName: string) {
  const normalizedName = fieldName.toLowerCase().replace(/[^a-z\d]/g, '');
  return secretFieldName.test(normalizedName) || personalFieldName.test(normalizedName);
}

/** Removes the query string and the hash of a URL, because they can contain a signature or a code. */
export const removeQuery = (url: string) => url.replace(/[?#].*/s, '');

/** Longer texts are cut off, because searching them for URLs would take too long. */
const maxTextLength = 4000;

/**
 * Matches each URL that has a query string or a hash. The first group is the URL without them. A URL ends at a space or
 * a quotation mark.
 */
const urlsWithQuery = /([a-z][a-z\d+.-]*:\/\/[^\s"'?#]*)[?#][^\s"']*/gi;

/** Removes the query string and the hash of every URL in a text. */
export const removeQueriesInText = (text: string) => text.slice(0, maxTextLength).replace(urlsWithQuery, '$1');

/** Converts a value to JSON for a crash report, without credentials and personal data. */
export function toRedactedJSON(value: unknown): string {
  try {
    return JSON.stringify(value, redactField) ?? '';
  } catch (error) {
    return `"unreadable: ${error instanceof Error ? error.message : ''}"`;
  }
}

/** The replacer function for `JSON.stringify`. Returns `undefined` to omit a field. */
function redactField(fieldName: string, value: unknown): unknown {
  // JSON omits fields that are `undefined`. The text makes them visible in the report.
  if (value === undefined) return '__UNDEFINED_STRING';
  if (isPrivateField(fieldName)) return undefined;
  if (value instanceof Error) return { name: value.name, message: value.message };
  return typeof value === 'string' ? removeQueriesInText(value) : value;
}
