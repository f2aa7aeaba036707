/** The fields of links and notifications with an id that the app uses in the URL of a request. */
const idFields = [
  'token',
  'requesttoken',
  'orderid',
  'bookingid',
  'surveyid',
  'reminderid',
  'invitetoken',
  'invite',
  'uploadid',
  'healthupdateresponseid',
  'fulfillmenttransactionid',
];

/** Whether an id is safe as a part of a request's path. An id such as "../update" would call another endpoint. */
export const isSafeInRequestPath = (id: string) => !/[/\\]/.test(id) && id !== '.' && id !== '..';

/** Whether all ids in the fields of a link or notification are safe as parts of a request's path. */
export const areIDsSafeInRequestPaths = (fields: Record<string, string | string[]>) =>
  idFields.every((fieldName) => {
    if (!Object.hasOwn(fields, fieldName)) return true;
    const value = fields[fieldName] ?? '';
    // A link's query can contain the same field several times.
    const ids = Array.isArray(value) ? value : [value];
    return ids.every(isSafeInRequestPath);
  });
