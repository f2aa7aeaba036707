import { anything, type Infer, id, instant, listOf, objectOf, optional, text } from '@/core/schemas/schema';

/** `token` identifies the patient's record at one doctor, and `channelid` the online consultation. */
const callFields = { token: optional(id), channelid: optional(id) };
const userFields = { userid: id, username: optional(text) };

export const callEventSchema = objectOf({
  ...callFields,
  call_start: optional(instant),
  call_confirm: optional(instant),
  start_date: optional(instant),
  end_date: optional(instant),
});

export const userEventSchema = objectOf({ ...callFields, ...userFields });
export type UserEvent = Infer<typeof userEventSchema>;

/** The event that lets the patient join a call. `rtcToken` is the credential for the video room. */
export const confirmationSchema = objectOf({
  ...callFields,
  deviceid: optional(id),
  rtcToken: optional(text),
  sdk: optional(text),
  call_start: optional(instant),
});
export type Confirmation = Infer<typeof confirmationSchema>;

/** The back end's response to an event of the app, with the same `refId`. */
export const statusEventSchema = objectOf({
  refId: optional(id),
  status: optional(anything),
  result: optional(listOf(objectOf(userFields))),
});

type CallIds = { token?: string; channelid?: string };

/** An event without any id matches every call, so check for a `token` before ending a call. */
export function isEventOfCall(event: CallIds, call: CallIds): boolean {
  const hasSameToken = !event.token || event.token === call.token;
  const hasSameChannel = !event.channelid || event.channelid === call.channelid;
  return hasSameToken && hasSameChannel;
}

export const userJoinedMessage = ({ username = '' }: UserEvent) => `${username} joined the call`;
export const userLeftMessage = ({ username = '' }: UserEvent) => `${username} left the call`;
