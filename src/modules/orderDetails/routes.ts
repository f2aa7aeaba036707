import type { FeatureRoutes, Route } from '@/core/navigation/Route';
import { OrderScreenNames } from '@/modules/orders/routeNames';

/** Prevents a second screen for an order that is already open. */
const getId: Route['getId'] = ({ params }) => params?.orderid || params?.id;

export const orderDetailsRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: OrderScreenNames.OrderTypeSwitch,
      getComponent: () => require('./screens/request/OrderTypeSwitch').OrderTypeSwitch,
    },
    {
      name: OrderScreenNames.LabServiceType,
      getComponent: () => require('./screens/request/LabServiceType').LabServiceType,
    },
    {
      name: OrderScreenNames.LabOrderResult,
      getComponent: () => require('./screens/request/LabOrderResult').LabOrderResult,
    },
    {
      name: OrderScreenNames.LabOrderDetails,
      getComponent: () => require('./screens/partnerLab/LabOrderDetails').LabOrderDetails,
    },
    {
      name: OrderScreenNames.OrderReport,
      getComponent: () => require('./screens/report/Screen__OrderReport').Screen__OrderReport,
    },
    {
      name: OrderScreenNames.LabExpressOrder,
      getComponent: () => require('./screens/request/LabExpressOrder').LabExpressOrder,
    },
    { name: 'Pharmacy/OrderScreen', getComponent: () => require('./screens/order/OrderScreen').OrderScreen },
    {
      name: OrderScreenNames.OrderDetailsV3,
      getComponent: () => require('./screens/medicine/OrderDetailsV3').OrderDetailsV3,
      getId,
    },
    {
      name: OrderScreenNames.OrderDetails_HomeServiceLabs,
      getComponent: () => require('./screens/homeService/OrderDetails_HomeServiceLabs').OrderDetails_HomeServiceLabs,
      getId,
    },
    {
      name: OrderScreenNames.OrderDetails_VXHPExpress,
      getComponent: () => require('./screens/express/OrderDetails_VXHPExpress').OrderDetails_VXHPExpress,
      getId,
    },
  ],
  modals: [
    {
      name: 'Modal__HPExpressCancellation',
      getComponent: () => require('./screens/express/HPECancellationModal').HPECancellationModal,
    },
  ],
};
