/** What links and notifications name, and services then ask for by its address. */
const idNames = [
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

/** Nobody gives an id such as "../update"; whoever sends one wants another address to be called. */
export const isSoundID = (id: string) => !/[/\\]/.test(id) && id !== '.' && id !== '..';

export const hasSoundIDs = (values: Record<string, string | string[]>) =>
  idNames.every((name) => !Object.hasOwn(values, name) || [values[name] ?? ''].flat().every(isSoundID));
