import { reducerOf } from '@/core/store/reducerOf';

export type PharmacyState = {
  featuredCategories: unknown[];
  referrers: string[];
  basket: Record<string, unknown>;
  quantityNonPrescription: Record<string, unknown>;
  quantityPrescription: Record<string, unknown>;
  basket_itemIDs: Record<string, unknown>;
  basket_itemInfo: Record<string, unknown>;
  tempPrescriptionItems: Record<string, unknown>;
  tempPrescriptionItemsQuantity: Record<string, unknown>;
  coupons: Record<string, unknown>;
  breakdown: Record<string, unknown>;
  basketCount: number;
  checkout: Record<string, unknown>;
};

const initialState: PharmacyState = {
  featuredCategories: [],
  referrers: [],
  basket: {
    accountid: '',
    checkoutdate: '',
    datemodified: '',
    datecreated: '',
    active: false,
    baskettype: 0,
    prescriptions: [],
    nonprescription: [],
  },
  quantityNonPrescription: {},
  quantityPrescription: {},
  basket_itemIDs: {},
  basket_itemInfo: {},
  tempPrescriptionItems: {},
  tempPrescriptionItemsQuantity: {},
  coupons: {},
  breakdown: {},
  basketCount: 0,
  checkout: {},
};

export const Pharmacy = {};

export const pharmacyReducer = reducerOf<PharmacyState, never>(initialState, {});
