import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';
import { without } from '@/core/values';
import type { ProgrammeCoupon } from '@/modules/wallet/coupons';

import type { AwaitedItem, CheckoutCache, FeaturedCategory, Pharmacy, PlacedOrder } from './actions';
import { convertProductToBasketItem, getLineKey, getUniqueKey, prescriptionIn, withQuantities } from './items';
import type { BasketItem, BasketRecord, BreakdownLine } from './replies';

export type ChosenCoupon = ProgrammeCoupon & { selected: boolean };

export type PharmacyState = {
  featuredCategories: FeaturedCategory[];
  referrers: string[];
  basket: BasketRecord;
  /** Whether the back end may hold something else. */
  isBasketOld: boolean;
  /** What the patient has added, until the basket shows it. */
  awaitedItems: AwaitedItem[];
  /** These three by `getUniqueKey`. A line that has an `itemid` is looked up by that, in `basket_itemInfo`. */
  quantityNonPrescription: Record<string, number>;
  quantityPrescription: Record<string, number>;
  basket_itemIDs: Record<string, string>;
  basket_itemInfo: Record<string, BasketItem>;
  /** By prescription id; the quantities then by `getLineKey`. */
  tempPrescriptionItems: Record<string, BasketItem[]>;
  tempPrescriptionItemsQuantity: Record<string, Record<string, number>>;
  /** By prescription id. */
  coupons: Record<string, ChosenCoupon[]>;
  /** By upload id. */
  breakdown: Record<string, BreakdownLine[]>;
  basketCount: number;
  checkout: CheckoutCache;
  /** The newest first: one for the same patients and contact. */
  lastOrders: PlacedOrder[];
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
  isBasketOld: false,
  awaitedItems: [],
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
  lastOrders: [],
};

/** Typed names become keys, and "__proto__" can be one of them. */
const table = <Value>(entries: (readonly [string, Value])[]): Record<string, Value> =>
  Object.assign(Object.create(null), Object.fromEntries(entries));

/** The state with this basket and all that follows from it. */
function withBasket(state: PharmacyState, basket: BasketRecord): PharmacyState {
  const keyed = (items: BasketItem[], prescriptionID?: string) =>
    items.map((basketItem) => [getUniqueKey({ basketItem, prescriptionID }), basketItem] as const);
  const loose = keyed(basket.nonprescription);
  const prescribed = basket.prescriptions.flatMap(({ items, prescriptionid }) => keyed(items, prescriptionid));
  const lines = [...loose, ...prescribed];
  const quantities = (some: typeof lines) => table(some.map(([key, { quantity = 0 }]) => [key, quantity]));
  const wholeFiles = basket.prescriptions.filter(({ items, partial }) => !items.length || partial === false);
  return {
    ...state,
    basket,
    quantityNonPrescription: quantities(loose),
    quantityPrescription: quantities(prescribed),
    basket_itemIDs: table(lines.map(([key, { itemid = '' }]) => [key, itemid])),
    basket_itemInfo: table(lines.map(([, item]) => [item.itemid ?? '', item])),
    basketCount: lines.length + wholeFiles.length,
  };
}

/** What is in the basket now is awaited no more, nor is what has lost its prescription. */
function withoutArrived(state: PharmacyState): PharmacyState {
  const isOpen = ({ key, prescriptionID, isAdded }: AwaitedItem) =>
    !isAdded &&
    !Object.hasOwn(state.basket_itemIDs, key) &&
    (!prescriptionID || !!prescriptionIn(state.basket, prescriptionID));
  return { ...state, awaitedItems: state.awaitedItems.filter(isOpen) };
}

/** A prescription's coupons start out chosen; what the patient made of them outlasts every refresh. */
function withNewCoupons(state: PharmacyState): PharmacyState {
  const added = state.basket.prescriptions
    .filter(({ prescriptionid, coupons }) => coupons?.length && !state.coupons[prescriptionid])
    .map(({ prescriptionid, coupons = [] }) => [prescriptionid, coupons.map((one) => ({ ...one, selected: true }))]);
  return added.length ? { ...state, coupons: { ...state.coupons, ...Object.fromEntries(added) } } : state;
}

type Copy = { items: BasketItem[]; quantities: (readonly [string, number])[] };

const withCopy = (state: PharmacyState, id: string, { items, quantities }: Copy): PharmacyState => ({
  ...state,
  tempPrescriptionItems: { ...state.tempPrescriptionItems, [id]: items },
  tempPrescriptionItemsQuantity: { ...state.tempPrescriptionItemsQuantity, [id]: table(quantities) },
});

/** Changes the copy of a prescription's lines, if there is one. */
function editCopy(state: PharmacyState, id: string, edit: (copy: Copy) => Copy): PharmacyState {
  const items = state.tempPrescriptionItems[id];
  const quantities = Object.entries(state.tempPrescriptionItemsQuantity[id] ?? {});
  return items ? withCopy(state, id, edit({ items, quantities })) : state;
}

export const pharmacyReducer = reducerOf<PharmacyState, ActionsOf<typeof Pharmacy>>(initialState, {
  'Pharmacy/SAVE_FEATURED_CATEGORIES': (state, { payload }) => ({ ...state, featuredCategories: payload }),

  'Pharmacy/SET_BASKET': (state, { payload }) => {
    const basket: BasketRecord = { prescriptions: [], nonprescription: [], ...payload };
    // A refresh without news draws no line again.
    const isKnown = JSON.stringify(basket) === JSON.stringify(state.basket);
    return withNewCoupons(
      withoutArrived(withBasket({ ...state, isBasketOld: false }, isKnown ? state.basket : basket)),
    );
  },
  'Pharmacy/EMPTY_BASKET': (state) => withBasket(state, initialState.basket),
  'Pharmacy/DOUBT_BASKET': (state) => ({ ...state, isBasketOld: true }),
  'Pharmacy/AWAIT_ITEM': (state, { payload }) => ({
    ...state,
    awaitedItems: [...state.awaitedItems.filter(({ key }) => key !== payload.key), payload],
  }),
  'Pharmacy/UPDATE_AWAITED_ITEM': (state, { payload }) => ({
    ...state,
    awaitedItems: state.awaitedItems.map((one) => (one.key === payload.key ? { ...one, ...payload } : one)),
  }),
  'Pharmacy/FORGET_ITEM': (state, { payload }) => ({
    ...state,
    awaitedItems: state.awaitedItems.filter(({ key }) => key !== payload),
  }),
  'Pharmacy/UPDATE_BASKET_ITEM_QUANTITY': (state, { payload: { basketItemID, quantity } }) =>
    Object.hasOwn(state.basket_itemInfo, basketItemID)
      ? withBasket(state, withQuantities(state.basket, { [basketItemID]: { quantity } }))
      : state,
  'Pharmacy/UPDATE_PRESCRIPTION': (state, { payload: { prescriptionid, updateData } }) => {
    const prescriptions = state.basket.prescriptions.map((one) =>
      one.prescriptionid === prescriptionid ? { ...one, ...updateData } : one,
    );
    return { ...state, basket: { ...state.basket, prescriptions } };
  },
  'Pharmacy/REMOVE_PRESCRIPTION': (state, { payload: { prescriptionID } }) => {
    const prescriptions = state.basket.prescriptions.filter(({ prescriptionid }) => prescriptionid !== prescriptionID);
    return {
      ...withBasket(state, { ...state.basket, prescriptions }),
      awaitedItems: state.awaitedItems.filter((one) => one.prescriptionID !== prescriptionID),
      coupons: without(state.coupons, prescriptionID),
    };
  },

  'Pharmacy/CREATE_TEMP_PRESCRIPTION_ITEMS': (state, { payload: { prescriptionID: id = '', items } }) =>
    withCopy(state, id, { items, quantities: items.map((item) => [getLineKey(item, id), item.quantity ?? 0]) }),
  'Pharmacy/CLEAR_TEMP_PRESCRIPTION_ITEMS': (state) => ({
    ...state,
    tempPrescriptionItems: {},
    tempPrescriptionItemsQuantity: {},
  }),
  'Pharmacy/ADD_ITEM_TO_TEMP_PRESCRIPTION_ITEMS': (state, { payload: { prescriptionID: id = '', ...added } }) => {
    const item = convertProductToBasketItem(added.product);
    return editCopy(state, id, ({ items, quantities }) => ({
      items: [...items, item],
      quantities: [...quantities, [getLineKey(item, id), added.quantity || 1]],
    }));
  },
  'Pharmacy/UPDATE_QUANTITY_OF_TEMP_PRESCRIPTION_ITEM': (state, { payload: { prescriptionID = '', key, quantity } }) =>
    editCopy(state, prescriptionID, ({ items, quantities }) => ({
      items,
      quantities: [...quantities, [key, quantity]],
    })),
  'Pharmacy/REMOVE_ITEM_FROM_TEMP_PRESCRIPTION_ITEMS': (state, { payload: { prescriptionID: id = '', key } }) =>
    editCopy(state, id, ({ items, quantities }) => ({
      items: items.filter((item) => getLineKey(item, id) !== key),
      quantities: quantities.filter(([known]) => known !== key),
    })),

  'Pharmacy/TOGGLE_COUPON': (state, { payload: { prescriptionID, couponID } }) => {
    const toggled = state.coupons[prescriptionID]?.map((one) =>
      one.couponid === couponID ? { ...one, selected: !one.selected } : one,
    );
    return toggled ? { ...state, coupons: { ...state.coupons, [prescriptionID]: toggled } } : state;
  },
  'Pharmacy/REMOVE_COUPON': (state, { payload }) => ({
    ...state,
    coupons: without(state.coupons, payload.prescriptionID),
  }),

  'Pharmacy/SET_PRESCRIPTION_BREAKDOWN': (state, { payload: { uploadid, items } }) => ({
    ...state,
    breakdown: { ...state.breakdown, [uploadid]: items },
  }),
  'Pharmacy/SET_CHECKOUT_CACHE': (state, { payload }) => ({ ...state, checkout: { ...state.checkout, ...payload } }),
  'Pharmacy/ADD_REFERRER': (state, { payload }) =>
    state.referrers.includes(payload) ? state : { ...state, referrers: [...state.referrers, payload] },
  'Pharmacy/END_ORDER': (state, { payload }) => {
    const people = ({ tokens, contactperson }: PlacedOrder) => JSON.stringify([[...tokens].sort(), contactperson]);
    const others = state.lastOrders.filter((one) => people(one) !== people(payload));
    return { ...state, coupons: {}, referrers: [], checkout: {}, lastOrders: [payload, ...others] };
  },
});
