import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect } from 'react';

import { isAgreed } from '@/modules/modals/terms/agreements';
import { ScreenNames, type TNCDataType } from '@/modules/modals/terms/constants';
import { TAndCs } from '@/modules/modals/terms/TAndCs';
import type { TermsAnswer } from '@/modules/modals/terms/types';
import { isOwnPharmacy } from '@/modules/orders/partners/constants';
import { useAnswer } from '@/modules/selectors/useAnswer';

import { type AgreementsObj, FormActions, useCheckoutFormSelector } from './form';

type Order = { pharmacy?: string; hasRedeemables?: boolean; hasSaxenda?: boolean; hasTryIt?: boolean };

/** The terms that fit an order's coupons. */
export function getTNCDataTypes({ pharmacy, hasRedeemables, hasSaxenda, hasTryIt }: Order): TNCDataType[] {
  const types: TNCDataType[] = hasSaxenda ? ['saxenda', 'saxendaWeighNow'] : [];
  if (hasTryIt) types.push('tryit');
  return isOwnPharmacy(pharmacy) && hasRedeemables && types.length ? types : ['default'];
}

export const areAllTicked = (answers?: AgreementsObj[TNCDataType]) => !!answers?.every(({ value }) => value);

const checked = (agreementsObj: AgreementsObj) => ({
  agreementsObj,
  valid: Object.values(agreementsObj).every(isAgreed),
});

/** Every agreement starts accepted, also when other coupons bring other terms. */
export function useTermsField() {
  const navigation = useNavigation();
  const { setFormField } = useContext(FormActions);
  const pharmacy = useCheckoutFormSelector((form) => form.partnerObj.value?.partnercode);
  const { value, hasSaxenda, hasTryIt } = useCheckoutFormSelector((form) => form.coupons);
  const { dataTypes = [], agreementsObj } = useCheckoutFormSelector((form) => form.tnc);
  const count = value?.length;

  useEffect(() => {
    const types = getTNCDataTypes({ pharmacy, hasRedeemables: !!count, hasSaxenda, hasTryIt });
    const accepted = (type: TNCDataType) => TAndCs[type].agreements.map(({ optional }) => ({ optional, value: true }));
    const answers = Object.fromEntries(types.map((type) => [type, accepted(type)]));
    setFormField('tnc', { dataTypes: types, ...checked(answers) });
  }, [pharmacy, count, hasSaxenda, hasTryIt, setFormField]);

  const answer = (type: TNCDataType, answers: AgreementsObj[TNCDataType]) =>
    setFormField('tnc', (field) => checked({ ...field.agreementsObj, [type]: answers }));
  const request = useAnswer<TermsAnswer>('PharmacyTNC', (given) => answer(given.dataType, given.value));

  return {
    pharmacy,
    dataTypes,
    agreementsObj,
    toggleTerms: () => answer('default', [{ value: !areAllTicked(agreementsObj.default) }]),
    goToTNC: (dataType: TNCDataType) =>
      navigation.navigate(ScreenNames.TermsAndConditions, {
        ...request,
        dataType,
        agreements: agreementsObj[dataType],
      }),
  };
}
