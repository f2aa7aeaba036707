import { dictionaryOf, fallback, text } from '@/core/schemas/schema';
import { getValueByKey } from '@/core/values';
import type { PushData } from '@/platform/notifications/push.types';

import { areIDsSafeInRequestPaths } from '../safeIDs';
import { type NotificationType, notificationTypes } from './notificationTypes';

const parseFields = dictionaryOf(fallback(text, ''));

/**
 * Returns the fields of a notification. Some senders put them into `notificationData.data`. Returns undefined if the
 * notification can't open a screen.
 */
export function parseNotification(notificationData: unknown): PushData | undefined {
  const outerFields = parseFields(notificationData);
  const innerFields = outerFields && parseFields((notificationData as { data?: unknown }).data);
  return [outerFields, innerFields].find(
    (fields) => fields && canOpenScreen(fields) && areIDsSafeInRequestPaths(fields),
  );
}

function canOpenScreen(fields: PushData) {
  if (fields.token) return true;
  const type = getNotificationType(fields);
  return type && (!type.idField || fields[type.idField]);
}

/**
 * Returns the type of a notification.
 *
 * - An id such as `orderid` determines the type, even if the notification has the name of another type.
 * - If the notification has several such ids, the type that comes last in `notificationTypes` counts.
 * - The name in `type` counts if there is no such id, or if several types have the same id field.
 */
export function getNotificationType(fields: PushData): NotificationType | undefined {
  const allTypes = Object.values(notificationTypes);
  const namedType = getValueByKey(notificationTypes, fields.type?.toLowerCase() ?? '');
  const idField = allTypes.findLast((type) => hasIdOfType(fields, type))?.idField;
  if (!idField || namedType?.idField === idField) return namedType;
  return allTypes.find((type) => type.idField === idField);
}

/** Whether the notification contains an id that only notifications of this type have. */
function hasIdOfType(fields: PushData, { idField }: NotificationType): boolean {
  if (!idField || !fields[idField]) return false;
  // Notifications of most types have a `token`, so this field doesn't determine the type.
  if (idField === 'token') return false;
  // In a notification for a patient record, the `requesttoken` is only an additional detail.
  return idField !== 'requesttoken' || !fields.token;
}
