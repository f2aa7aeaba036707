import { type Infer, id, instant, listOf, number, objectOf, optional, text } from '@/core/schemas/schema';

/** A session is one online consultation. */
export const session = objectOf({
  /** Identifies the patient's record at one doctor. */
  token: optional(id),
  /** Identifies the session. */
  channelid: optional(id),
  channelname: optional(text),
  /** When the doctor last rang. */
  call_start: optional(instant),
  /** When the patient last answered. */
  call_confirm: optional(text),
  start_date: optional(instant),
  /** Missing while the session is active. */
  end_date: optional(text),
  /** In milliseconds. */
  session_duration: optional(number),
  /** `total` includes the files. */
  messagestats: optional(objectOf({ total: optional(number), files: optional(number) })),
});

export const sessions = listOf(session);

export const videoCredentialResponseSchema = objectOf({ rtctoken: optional(text) });

export type SessionRecord = Infer<typeof session>;
