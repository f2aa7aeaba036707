import { accounts } from './tables/accounts';
import { appointments } from './tables/appointments';
import { booking } from './tables/booking';
import { calls } from './tables/calls';
import { checkout } from './tables/checkout';
import { common } from './tables/common';
import { directory } from './tables/directory';
import { doctors } from './tables/doctors';
import { feedback } from './tables/feedback';
import { files } from './tables/files';
import { forms } from './tables/forms';
import { hmoDirect } from './tables/hmoDirect';
import { labs } from './tables/labs';
import { messaging } from './tables/messaging';
import { modals } from './tables/modals';
import { orderDetails } from './tables/orderDetails';
import { orders } from './tables/orders';
import { programs } from './tables/programs';
import { queueTokens } from './tables/queueTokens';
import { selectors } from './tables/selectors';
import { tabs } from './tables/tabs';
import { unused } from './tables/unused';
import { wallet } from './tables/wallet';

/** The tables of English texts. `findText` loads them in this order until a table contains the text. */
export const english = [
  // The first screens use only these three tables, so search them first.
  () => tabs,
  () => common,
  () => accounts,
  () => appointments,
  () => booking,
  () => calls,
  () => checkout,
  () => directory,
  () => doctors,
  () => feedback,
  () => files,
  () => forms,
  () => hmoDirect,
  () => labs,
  () => messaging,
  () => modals,
  () => orderDetails,
  () => orders,
  () => programs,
  () => queueTokens,
  () => selectors,
  () => wallet,
  () => unused,
] as const;
