export const ENDPOINTS = {
  accountOrders: '/medicine/account/orders',
  partners: '/partners',
  devudorBranches: '/partners/devudor/branches',
};
