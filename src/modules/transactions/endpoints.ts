export const ENDPOINTS = { bills: '/bills', accountBills: '/bills/account' };
