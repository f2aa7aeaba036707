import { or, tableOf, text } from '@/core/replies/shapes';
import type { PushData } from '@/platform/notifications/push.types';

import { hasSoundIDs } from '../ids';

/** The field that a notification has tells its type, whatever it says itself. The first of these counts. */
const typeByField = {
  reminderid: 'appointmentconfirmationreminder',
  invitetoken: 'invite',
  programcode: 'program',
  surveyid: 'surveyprompt',
  requesttoken: 'appointmentchat',
  orderid: 'orders',
};

const readFields = tableOf(or(text, ''));

/** What a notification carries for the app; some senders nest it once more. Undefined when it leads nowhere. */
export function readNotification(given: unknown): PushData | undefined {
  const outer = readFields(given);
  const inner = outer && readFields((given as { data?: unknown }).data);
  return [outer, inner].find((data) => data && leadsSomewhere(data) && hasSoundIDs(data));
}

/** In lower case; empty when nothing tells it. */
export function typeOf(data: PushData): string {
  const field = Object.entries(typeByField).find(
    // Together with a patient record, a request only tells more about what the type says.
    ([name]) => data[name] && !(name === 'requesttoken' && data.token),
  );
  return field?.[1] ?? data.type?.toLowerCase() ?? '';
}

const leadsSomewhere = (data: PushData) =>
  typeOf(data) === 'vx_advertisement' || ['token', ...Object.keys(typeByField)].some((field) => data[field]);
