import { createLabRequest, getSampleOrder } from '@test/labOrders';
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

export const samples: RouteSamples = {
  'Flow__MedicineOrders/OrderTypeSwitch': createLabRequest,
  'Flow__MedicineOrders/LabServiceType': createLabRequest,
  'Flow__MedicineOrders/LabExpressOrder': createLabRequest,
  'Flow__MedicineOrders/LabOrderResult': () => ({ data: { selectedToken: 'unknown' } }),
  'Flow__MedicineOrders/OrderReport': ({ records: { own } }) => ({ orderid: '1', tokenObject: own }),
  'Flow__MedicineOrders/LabOrderDetails': (account) => getSampleOrder(account, 'diagnostics', 1),
  'Flow__MedicineOrders/OrderDetails_HomeServiceLabs': (account) => getSampleOrder(account, 'homeservicelabs', 8),
  'Flow__MedicineOrders/OrderDetails_VXHPExpress': (account) => getSampleOrder(account, 'hpexpress', 4),
  'Flow__MedicineOrders/OrderDetailsV3': (account) => getSampleOrder(account, 'medicine'),
  'Pharmacy/OrderScreen': (account) => getSampleOrder(account, 'medicine'),
  Modal__HPExpressCancellation: () => ({ prevState: { key: 'details' } }),
};

export const resilienceCases: ResilienceCases = {
  'Flow__MedicineOrders/OrderDetails_HomeServiceLabs': { freshOnlyTexts: /^Please pay/ },
};
