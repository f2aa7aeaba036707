import { logEvent } from '@/core/logging/logging';
import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { getValueByKey } from '@/core/values';

import { isSafeInRequestPath } from '../safeIDs';
import { PN__ApptConfirmationIntermediary } from '../sharedRoutes';
import { createTabRoute, type PageLink, type RouteCreators } from './RouteCreators';

/** With these route params, the app closes the browser tab with the payment page before it opens the route. */
const tabClosingParams = { __internalTODO: 'VXBRV' };

type PaymentType = {
  /** The query parameter whose value is sent to analytics. */
  idKey?: string;
  createRoute: (query: PageLink['query']) => QueuedRoute;
};

/** What was paid, by the `type` in the URL that opens after the payment. */
const paymentTypes: Record<string, PaymentType> = {
  ondemand: {
    idKey: 'bookingid',
    createRoute: ({ bookingid }): QueuedRoute => ({
      name: 'OnDemand/StatusPage',
      params: { ...tabClosingParams, sessionID: bookingid },
    }),
  },
  order: {
    idKey: 'orderid',
    createRoute: ({ orderid }): QueuedRoute => ({
      name: 'Pharmacy/OrderScreen',
      params: { ...tabClosingParams, orderid },
    }),
  },
  hpexpress: {
    idKey: 'orderid',
    createRoute: ({ orderid }): QueuedRoute => ({
      name: 'Flow__MedicineOrders/OrderDetails_VXHPExpress',
      params: { fromPayment: true, orderid },
    }),
  },
  apptconfirmation: { createRoute: ({ reminderid }) => createReminderRoute(reminderid) },
};

const createReminderRoute = (reminderid?: string) =>
  reminderid ? PN__ApptConfirmationIntermediary(reminderid) : createTabRoute('Home');

/** Returns the route for the URL that opens after a payment. */
function createPaymentRoute({ segments, query }: PageLink): QueuedRoute {
  if (segments.length !== 1) return createTabRoute('Home');

  // "/payment?success" only closes the browser tab.
  if (isPaymentOutcome(query)) return { action: 'CLOSE_WEBVIEW' };

  // "/success?type=order&orderid=7" opens the screen for the type "order".
  const [pageName] = segments;
  const paymentType = getValueByKey(paymentTypes, query.type ?? '');
  if (!paymentType) return createTabRoute('Home');
  if (paymentType.idKey) logEvent(`payment_${pageName}`)({ id: query[paymentType.idKey] });
  return paymentType.createRoute(query);
}

function isPaymentOutcome(query: PageLink['query']): boolean {
  const [parameterName = '', ...otherNames] = Object.keys(query);
  return ['success', 'error', 'cancel'].includes(parameterName) && !otherNames.length;
}

/** The pages for links in appointment reminders, and for the URLs that open after a payment. */
export const returnPages: RouteCreators = {
  '': () => createTabRoute('Home'),
  '*': createPaymentRoute,
  apptreminder({ segments: [, reminderid = ''] }) {
    const isValid = !reminderid || isSafeInRequestPath(reminderid);
    return isValid ? createReminderRoute(reminderid) : undefined;
  },
};
