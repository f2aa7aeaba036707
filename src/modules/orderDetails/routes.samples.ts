import { newLabRequest, sampleOrder } from '@test/labOrders';
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

export const samples: RouteSamples = {
  'Flow__MedicineOrders/OrderTypeSwitch': newLabRequest,
  'Flow__MedicineOrders/LabServiceType': newLabRequest,
  'Flow__MedicineOrders/LabExpressOrder': newLabRequest,
  'Flow__MedicineOrders/LabOrderResult': () => ({ data: { selectedToken: 'unknown' } }),
  'Flow__MedicineOrders/OrderReport': ({ records: { own } }) => ({ orderid: '1', tokenObject: own }),
  'Flow__MedicineOrders/LabOrderDetails': (account) => sampleOrder(account, 'diagnostics', 1),
  'Flow__MedicineOrders/OrderDetails_HomeServiceLabs': (account) => sampleOrder(account, 'homeservicelabs', 8),
  'Flow__MedicineOrders/OrderDetails_VXHPExpress': (account) => sampleOrder(account, 'hpexpress', 4),
  'Flow__MedicineOrders/OrderDetailsV3': (account) => sampleOrder(account, 'medicine'),
  'Pharmacy/OrderScreen': (account) => sampleOrder(account, 'medicine'),
  Modal__HPExpressCancellation: () => ({ prevState: { key: 'details' } }),
};

export const resilienceCases: ResilienceCases = {
  'Flow__MedicineOrders/OrderDetails_HomeServiceLabs': { freshOnlyTexts: /^Please pay/ },
};
