import { filterFuncServices, getOrderFinalScreen } from './lists';

const order = {
  firstname: 'Maria Teresa',
  partnercode: 'vxhomeservicelabs',
  ordertype: 'diagnostics',
  daterequested: '2031-04-30T17:00:00.000Z',
};

it.each([
  ['  ', true],
  ['COVID', true],
  ['may', true],
  ['apr', false],
  ['nobody maria teresa', true],
  ['nobody teresa maria', false],
  ['.*', false],
  ['undefined', false],
])('searches for "%s" and finds the order: %s', (query, isFound) => {
  expect(filterFuncServices(query)(order)).toBe(isFound);
});

it.each([
  ['variro', 'Flow__MedicineOrders/LabOrderDetails'],
  ['vxhpexpress', 'Flow__MedicineOrders/OrderDetails_VXHPExpress'],
  ['devudor', 'Pharmacy/OrderScreen'],
  [undefined, 'Pharmacy/OrderScreen'],
])('opens an order of the partner %s on %s', (partnercode, route) => {
  expect(getOrderFinalScreen({ partnercode })).toBe(route);
});
