import { dictionaryOf, fallback, text } from '@/core/schemas/schema';
import { getOwnEntry } from '@/core/values';
import type { PushData } from '@/platform/notifications/push.types';

import { hasSoundIDs } from '../ids';
import { type NotificationType, notificationTypes } from './notificationTypes';

const readFields = dictionaryOf(fallback(text, ''));

/** What a notification carries for the app; some senders nest it once more. Undefined when it leads nowhere. */
export function readNotification(given: unknown): PushData | undefined {
  const outer = readFields(given);
  const inner = outer && readFields((given as { data?: unknown }).data);
  return [outer, inner].find((data) => data && leadsSomewhere(data) && hasSoundIDs(data));
}

/** By what it is about; of several types about the same by what it says itself, or else the first. */
export function typeOf(data: PushData): NotificationType | undefined {
  const isToldBy = ({ about }: NotificationType) =>
    // Together with a patient record, a request only tells more about what the type says.
    about && about !== 'token' && data[about] && !(about === 'requesttoken' && data.token);
  const types = Object.values(notificationTypes);
  const told = types.findLast(isToldBy)?.about;
  const said = getOwnEntry(notificationTypes, data.type?.toLowerCase() ?? '');
  return !told || said?.about === told ? said : types.find(({ about }) => about === told);
}

function leadsSomewhere(data: PushData) {
  const type = typeOf(data);
  return data.token || (type && (!type.about || data[type.about]));
}
