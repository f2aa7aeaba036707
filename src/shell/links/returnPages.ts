import { logEvent } from '@/core/logging/logging';
import type { QueuedRoute } from '@/core/navigation/queueEntry';
import { getOwnEntry } from '@/core/values';

import { PN__ApptConfirmationIntermediary } from '../entries';
import { isSoundID } from '../ids';
import { type PageLink, type Pages, tab } from './Page';

/** An open page in the browser tab has to go first. */
const fromBrowserTab = { __internalTODO: 'VXBRV' };

type Payment = { id?: string; open: (values: PageLink['values']) => QueuedRoute };

/** Where a payment returns to, by what was paid; `id` is the key under which analytics finds it. */
const payments: Record<string, Payment> = {
  ondemand: {
    id: 'bookingid',
    open: ({ bookingid }): QueuedRoute => ({
      name: 'OnDemand/StatusPage',
      params: { ...fromBrowserTab, sessionID: bookingid },
    }),
  },
  order: {
    id: 'orderid',
    open: ({ orderid }): QueuedRoute => ({ name: 'Pharmacy/OrderScreen', params: { ...fromBrowserTab, orderid } }),
  },
  hpexpress: {
    id: 'orderid',
    open: ({ orderid }): QueuedRoute => ({
      name: 'Flow__MedicineOrders/OrderDetails_VXHPExpress',
      params: { fromPayment: true, orderid },
    }),
  },
  apptconfirmation: { open: ({ reminderid }) => reminder(reminderid) },
};

/** Its screen would else take what it shows from the link. */
const reminder = (id?: string) => (id ? PN__ApptConfirmationIntermediary(id) : tab('Home'));

function paymentReturn({ segments: [outcome, ...more], values }: PageLink): QueuedRoute {
  if (more.length) return tab('Home');
  const { type = '' } = values;
  const payment = getOwnEntry(payments, type);
  if (payment?.id) logEvent(`payment_${outcome}`)({ id: values[payment.id] });
  if (payment) return payment.open(values);
  const isOnlyOutcome = /^(success|error|cancel)$/.test(Object.keys(values).join());
  return isOnlyOutcome ? { action: 'CLOSE_WEBVIEW' } : tab('Home');
}

/** The pages of the API's own site, to which payments and reminders lead back. */
export const returnPages: Pages = {
  '': () => tab('Home'),
  '*': paymentReturn,
  apptreminder: ({ segments: [, id = ''] }) => (!id || isSoundID(id) ? reminder(id) : undefined),
};
