import { id, number, optional, recordOf } from '@/core/requests/shapes';

/** Above 0 it is reserved, under `id`; -1: the patient has a request already; -2: the doctor is gone. */
export const reservationReply = recordOf({ result: optional(number), id: optional(id) });
