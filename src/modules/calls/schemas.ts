import { type Infer, id, instant, listOf, number, objectOf, optional, text } from '@/core/schemas/schema';

export const session = objectOf({
  token: optional(id),
  channelid: optional(id),
  channelname: optional(text),
  call_start: optional(instant),
  call_confirm: optional(text),
  start_date: optional(instant),
  /** None while it runs. */
  end_date: optional(text),
  /** In milliseconds. */
  session_duration: optional(number),
  /** `total` counts the files too. */
  messagestats: optional(objectOf({ total: optional(number), files: optional(number) })),
});

export const sessions = listOf(session);

/** The patient's credential for a session's video room. */
export const videoCredential = objectOf({ rtctoken: optional(text) });

/** One online consultation. */
export type SessionRecord = Infer<typeof session>;
