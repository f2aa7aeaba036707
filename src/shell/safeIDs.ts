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

/** An id such as "../update" would change the path of the request, so that the app calls a different endpoint. */
export const isSafeID = (id: string) => !/[/\\]/.test(id) && id !== '.' && id !== '..';

/** Whether all ids in these fields are safe. A field can have several values. */
export const hasSafeIDs = (fields: Record<string, string | string[]>) =>
  idFields.every((fieldName) => {
    if (!Object.hasOwn(fields, fieldName)) return true;
    const ids = [fields[fieldName] ?? ''].flat();
    return ids.every(isSafeID);
  });
