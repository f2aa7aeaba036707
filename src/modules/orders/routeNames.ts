export const OrderScreenNames = {
  OrderTypeSwitch: 'Flow__MedicineOrders/OrderTypeSwitch',
  LabServiceType: 'Flow__MedicineOrders/LabServiceType',
  LabOrderResult: 'Flow__MedicineOrders/LabOrderResult',
  LabOrderDetails: 'Flow__MedicineOrders/LabOrderDetails',
  OrderReport: 'Flow__MedicineOrders/OrderReport',
  LabExpressOrder: 'Flow__MedicineOrders/LabExpressOrder',
  OrderDetailsV3: 'Flow__MedicineOrders/OrderDetailsV3',
  OrderDetails_HomeServiceLabs: 'Flow__MedicineOrders/OrderDetails_HomeServiceLabs',
  OrderDetails_VXHPExpress: 'Flow__MedicineOrders/OrderDetails_VXHPExpress',
} as const;

export const HPExpressScreenNames = {
  hpExpressIndex: 'services/hpexpress/index',
  hpExpressPatients: 'services/hpexpress/patients',
  hpExpressBooking: 'services/hpexpress/booking',
  hpExpressSummary: 'services/hpexpress/summary',
} as const;

export const PharmacyScreenNames = {
  Basket: 'Pharmacy/Basket',
  PharmacyLanding: 'Pharmacy/PharmacyLanding',
} as const;

export const orderChatScreen = (recordToken: string | undefined, orderid: string | undefined) =>
  ({
    name: 'Flow__Chat/OrderChatScreen',
    params: { token: recordToken, selectedToken: recordToken, orderid },
  }) as const;

declare global {
  interface RouteParams {
    Modal__MoreInfoRush: undefined;
  }
}
