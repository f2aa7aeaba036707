import { anything, type Infer, id, instant, listOf, objectOf, optional, text } from '@/core/schemas/schema';

const names = { token: optional(id), channelid: optional(id) };
const user = { userid: id, username: optional(text) };

export const callEventSchema = objectOf({
  ...names,
  call_start: optional(instant),
  call_confirm: optional(instant),
  start_date: optional(instant),
  end_date: optional(instant),
});

export const userEvent = objectOf({ ...names, ...user });
export type UserEvent = Infer<typeof userEvent>;

export const confirmation = objectOf({
  ...names,
  deviceid: optional(id),
  rtcToken: optional(text),
  sdk: optional(text),
  call_start: optional(instant),
});
export type Confirmation = Infer<typeof confirmation>;

/** The answer to whatever was sent with this `refId`. */
export const statusEvent = objectOf({
  refId: optional(id),
  status: optional(anything),
  result: optional(listOf(objectOf(user))),
});

type Names = { token?: string; channelid?: string };

/** One connection hears the events of all the account's calls: what an event names has to be this call's. */
export const concerns = (event: Names, call: Names): boolean =>
  (!event.token || event.token === call.token) && (!event.channelid || event.channelid === call.channelid);

export const userJoinedMessage = ({ username = '' }: UserEvent) => `${username} joined the call`;
export const userLeftMessage = ({ username = '' }: UserEvent) => `${username} left the call`;
