import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect } from 'react';

import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type AgreementsObj, isAgreed } from '@/modules/modals/terms/agreements';
import { ScreenNames, type TNCDataType } from '@/modules/modals/terms/constants';
import { TAndCs } from '@/modules/modals/terms/TAndCs';
import type { TermsAnswer } from '@/modules/modals/terms/types';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { isOwnPharmacy } from '@/modules/orders/partners/constants';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';

import { FormActions, useCheckoutFormSelector } from './form';

type Order = { pharmacy?: string; hasRedeemables?: boolean; hasSaxenda?: boolean; hasTryIt?: boolean };

/** The terms that fit an order's coupons. */
export function getTNCDataTypes({ pharmacy, hasRedeemables, hasSaxenda, hasTryIt }: Order): TNCDataType[] {
  const types: TNCDataType[] = hasSaxenda ? ['saxenda', 'saxendaWeighNow'] : [];
  if (hasTryIt) types.push('tryit');
  return isOwnPharmacy(pharmacy) && hasRedeemables && types.length ? types : ['default'];
}

export const areAllAccepted = (answers?: AgreementsObj[TNCDataType]) => !!answers?.every(({ value }) => value);

/** Every agreement starts accepted. */
const accepted = (type: TNCDataType) => TAndCs[type].agreements.map(({ optional }) => ({ optional, value: true }));

export function useTermsField() {
  const navigation = useNavigation();
  const { setFormField } = useContext(FormActions);
  const pharmacy = useCheckoutFormSelector((form) => form.partnerObj.value?.partnercode);
  const { value, hasSaxenda, hasTryIt } = useCheckoutFormSelector((form) => form.coupons);
  const { dataTypes = [], agreementsObj } = useCheckoutFormSelector((form) => form.tnc);
  const answers = useAppSelector((state) => state.Pharmacy.checkout.tnc);
  const count = value?.length;

  useEffect(() => {
    const types = getTNCDataTypes({ pharmacy, hasRedeemables: !!count, hasSaxenda, hasTryIt });
    const agreements = types.map((type) => [type, answers?.[type] ?? accepted(type)] as const);
    setFormField('tnc', {
      dataTypes: types,
      agreementsObj: Object.fromEntries(agreements),
      valid: agreements.every(([, given]) => isAgreed(given)),
    });
  }, [pharmacy, count, hasSaxenda, hasTryIt, answers, setFormField]);

  const answer = (type: TNCDataType, given: AgreementsObj[TNCDataType]) =>
    store.dispatch(Pharmacy.setCheckoutCache({ tnc: { ...answers, [type]: given } }));
  const request = useSelectorResult<TermsAnswer>('PharmacyTNC', (given) => answer(given.dataType, given.value));

  return {
    pharmacy,
    dataTypes,
    agreementsObj,
    toggleTerms: () => answer('default', [{ value: !areAllAccepted(agreementsObj.default) }]),
    goToTNC: (dataType: TNCDataType) =>
      navigation.navigate(ScreenNames.TermsAndConditions, {
        ...request,
        dataType,
        agreements: agreementsObj[dataType],
      }),
  };
}
