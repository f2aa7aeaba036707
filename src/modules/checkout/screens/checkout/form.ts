import { createContext as createReactContext, useMemo, useState } from 'react';

import { createContext, createContextSelector, useContextValue } from '@/core/contextStore';
import { useDebouncedValue, useHasElapsed } from '@/core/hooks/timers';
import type { AgreementsObj } from '@/modules/modals/terms/agreements';
import type { TermsType } from '@/modules/modals/terms/constants';
import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import type { DiscountIDSet } from '@/modules/orders/basket/actions';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';

type CheckoutFormField<Value = unknown> = {
  required?: boolean;
  /** Null while the field is being validated. */
  valid?: boolean | null;
  value?: Value;
  errorMessage?: string;
};

export type CheckoutForm = {
  address: CheckoutFormField<AddressEntry> & { invalidType?: 'empty' | 'unsupported' };
  discountIDs: CheckoutFormField<DiscountIDSet[]>;
  partnerObj: CheckoutFormField<PartnerRecord>;
  coupons: CheckoutFormField<ProgrammeCoupon[]> & { hasSaxenda?: boolean; hasTryIt?: boolean };
  tnc: CheckoutFormField & { dataTypes?: TermsType[]; agreementsObj: AgreementsObj };
};

/** If the function returns null, the field stays unchanged. */
type FieldChanges<Field> = Partial<Field> | ((field: Field) => Partial<Field> | null);
export type SetFormField = <FieldName extends keyof CheckoutForm>(
  fieldName: FieldName,
  changes: FieldChanges<CheckoutForm[FieldName]>,
) => void;

const initialForm: CheckoutForm = {
  address: { required: true },
  discountIDs: { required: false, value: [] },
  partnerObj: { required: true },
  coupons: { required: false, valid: true, value: [] },
  tnc: { required: true, agreementsObj: {} },
};

export const Form__Pharmacy = createContext(initialForm);
export const FormActions = createReactContext<{ setFormField: SetFormField }>({ setFormField: () => {} });
export const useCheckoutFormSelector = createContextSelector(Form__Pharmacy);

function changeField<FieldName extends keyof CheckoutForm>(
  form: CheckoutForm,
  fieldName: FieldName,
  changes: FieldChanges<CheckoutForm[FieldName]>,
): CheckoutForm {
  const field = form[fieldName];
  const newProperties = typeof changes === 'function' ? changes(field) : changes;
  if (!newProperties) return form;
  return { ...form, [fieldName]: { ...field, ...newProperties } };
}

/** Creates the state of the checkout form. The providers `Form__Pharmacy` and `FormActions` pass it to the fields. */
export function usePharmacyCheckoutForm() {
  const [formData, setFormData] = useState(initialForm);
  const formActions = useMemo(() => {
    const setFormField: SetFormField = (fieldName, changes) =>
      setFormData((form) => changeField(form, fieldName, changes));
    return { setFormField };
  }, []);
  const isIncomplete = Object.values(formData).some(({ valid }) => valid !== true);
  /** The same data as a store, for the provider `Form__Pharmacy`. */
  const formStore = useContextValue(formData);
  return { formData, contextFormData: formStore, isIncomplete, formActions };
}

const validationDelayMs = 600;

/** Returns true when `isLoaded` is true and `validationData` hasn't changed for a short time. */
export function useCanValidate(isLoaded: boolean, validationData: unknown[]): boolean {
  const serializedData = JSON.stringify(validationData);
  const isUnchanged = useDebouncedValue(serializedData, validationDelayMs) === serializedData;
  const hasDelayElapsed = useHasElapsed(validationDelayMs, isLoaded);
  return isLoaded && hasDelayElapsed && isUnchanged;
}
