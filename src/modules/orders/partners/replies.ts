import { success } from '@/core/requests/results';
import { listOf, number, optional, or, recordOf, type Shaped, text } from '@/core/requests/shapes';

/** On one weekday, 0 for Sunday, from "08:00" to "15:00" in the Philippines. */
const hours = recordOf({ dow: number, starttime: or(text, '00:00'), endtime: or(text, '11:00') });

const serviceHours = recordOf({ service_type: text, promo_type: optional(text), hours: or(listOf(hours), []) });

const partner = recordOf({
  partnercode: text,
  partnertype: optional(text),
  name: optional(text),
  service_hours: optional(listOf(serviceHours)),
});

export type ServiceHours = Shaped<typeof hours>;
export type PartnerRecord = Shaped<typeof partner>;

export const partnersReply = recordOf({ result: success, partners: listOf(partner) });

const branch = recordOf({ branchName: optional(text) });

export type BranchRecord = Shaped<typeof branch>;

export const branchesReply = listOf(branch);
