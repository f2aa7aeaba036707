/** The patient's code in joins and calls. */
export const USER = '200';

type OnDemandStep = 'accept' | 'reject' | 'forapproval' | 'payment' | 'cancel' | 'autocancel' | 'paymentexpire';

/** What the back end sends that the app acts on. */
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
  | `odbooking-${OnDemandStep}`;

/** Gets what came over the wire, and reads it by its own shape. */
export type SocketHandler = (payload: unknown) => unknown;
