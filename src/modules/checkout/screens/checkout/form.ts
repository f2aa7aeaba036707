import { createContext as createReactContext, useMemo, useState } from 'react';

import { createContext, createContextSelector, useContextValue } from '@/core/contextStore';
import { useDebouncedValue, useHasElapsed } from '@/core/hooks/timers';
import type { AgreementsObj } from '@/modules/modals/terms/agreements';
import type { TNCDataType } from '@/modules/modals/terms/constants';
import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import type { DiscountIDSet } from '@/modules/orders/basket/actions';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import type { ProgrammeCoupon } from '@/modules/wallet/coupons';

type CheckoutFormField<Value = unknown> = {
  required?: boolean;
  /** Null while a check is under way. */
  valid?: boolean | null;
  value?: Value;
  errorMessage?: string;
};

export type CheckoutForm = {
  address: CheckoutFormField<AddressEntry> & { invalidType?: 'empty' | 'unsupported' };
  discountIDs: CheckoutFormField<DiscountIDSet[]>;
  partnerObj: CheckoutFormField<PartnerRecord>;
  coupons: CheckoutFormField<ProgrammeCoupon[]> & { hasSaxenda?: boolean; hasTryIt?: boolean };
  tnc: CheckoutFormField & { dataTypes?: TNCDataType[]; agreementsObj: AgreementsObj };
};

type Patch<Field> = Partial<Field> | ((field: Field) => Partial<Field> | null);
export type SetFormField = <Key extends keyof CheckoutForm>(key: Key, patch: Patch<CheckoutForm[Key]>) => void;

const fresh: CheckoutForm = {
  address: { required: true },
  discountIDs: { required: false, value: [] },
  partnerObj: { required: true },
  coupons: { required: false, valid: true, value: [] },
  tnc: { required: true, agreementsObj: {} },
};

export const Form__Pharmacy = createContext(fresh);
export const FormActions = createReactContext<{ setFormField: SetFormField }>({ setFormField: () => {} });
export const useCheckoutFormSelector = createContextSelector(Form__Pharmacy);

/** What the patient enters at the checkout. Each block reads only its own field, through the two contexts. */
export function usePharmacyCheckoutForm() {
  const [formData, setFormData] = useState(fresh);
  const formActions = useMemo(() => {
    const setFormField: SetFormField = (key, patch) =>
      setFormData((form) => {
        const change = typeof patch === 'function' ? patch(form[key]) : patch;
        return change ? { ...form, [key]: { ...form[key], ...change } } : form;
      });
    return { setFormField };
  }, []);
  const isIncomplete = Object.values(formData).some(({ valid }) => valid !== true);
  return { formData, contextFormData: useContextValue(formData), isIncomplete, formActions };
}

const pause = 600;

/** Whether what a field is checked by is there, and has stayed the same for a moment. */
export function useIsSettled(areThere: boolean, ...parts: unknown[]): boolean {
  const key = JSON.stringify(parts);
  const isSettled = useDebouncedValue(key, pause) === key;
  return useHasElapsed(pause, areThere) && areThere && isSettled;
}
