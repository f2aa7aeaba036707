/** The patient's user id in the events of the socket and in calls. */
export const USER = '200';

/** What can happen to a request for a consultation with an available doctor. */
type OnDemandBookingChange =
  'accept' | 'reject' | 'forapproval' | 'payment' | 'cancel' | 'autocancel' | 'paymentexpire';

export type ServerEvent =
  | 'status'
  | 'tokenping'
  | 'tokenpong'
  | 'room message'
  | 'order message'
  | 'sessionmessage'
  | 'sharedfile'
  | 'requeststart'
  | 'confirmsession'
  | 'endsession'
  | 'userjoined'
  | 'userleave'
  | 'new-survey'
  | 'new-order-survey'
  | `odbooking-${OnDemandBookingChange}`;

/** The payload isn't checked yet, so each handler parses it with a schema. */
export type SocketHandler = (payload: unknown) => unknown;
