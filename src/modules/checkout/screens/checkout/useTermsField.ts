import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect } from 'react';

import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type AgreementsObj, hasRequiredAgreements } from '@/modules/modals/terms/agreements';
import { ScreenNames, type TermsType } from '@/modules/modals/terms/constants';
import { TAndCs } from '@/modules/modals/terms/TAndCs';
import type { TermsResult } from '@/modules/modals/terms/types';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { isTessalinePharmacy } from '@/modules/orders/partners/constants';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';

import { FormActions, useCheckoutFormSelector } from './form';

type OrderInfo = { pharmacy?: string; hasRedeemables?: boolean; hasSaxenda?: boolean; hasTryIt?: boolean };

/** Returns the types of terms that the patient must accept. */
export function getTNCDataTypes({ pharmacy, hasRedeemables, hasSaxenda, hasTryIt }: OrderInfo): TermsType[] {
  const programmeTypes: TermsType[] = hasSaxenda ? ['saxenda', 'saxendaWeighNow'] : [];
  if (hasTryIt) programmeTypes.push('tryit');
  const isProgrammeOrder = isTessalinePharmacy(pharmacy) && hasRedeemables && programmeTypes.length > 0;
  return isProgrammeOrder ? programmeTypes : ['default'];
}

type Agreements = AgreementsObj[TermsType];

export const areAllAccepted = (agreements: Agreements) => !!agreements?.every(({ value: isAccepted }) => isAccepted);

const createDefaultAgreements = (type: TermsType) =>
  TAndCs[type].agreements.map(({ optional }) => ({ optional, value: true }));

export function useTermsField() {
  const navigation = useNavigation();
  const { setFormField } = useContext(FormActions);
  const pharmacy = useCheckoutFormSelector((form) => form.partnerObj.value?.partnercode);
  const { value: coupons, hasSaxenda, hasTryIt } = useCheckoutFormSelector((form) => form.coupons);
  const { dataTypes: termsTypes = [], agreementsObj } = useCheckoutFormSelector((form) => form.tnc);
  const savedAgreements = useAppSelector((state) => state.Pharmacy.checkout.tnc);
  const couponCount = coupons?.length;

  useEffect(() => {
    const requiredTypes = getTNCDataTypes({ pharmacy, hasRedeemables: !!couponCount, hasSaxenda, hasTryIt });
    const agreementEntries = requiredTypes.map(
      (type) => [type, savedAgreements?.[type] ?? createDefaultAgreements(type)] as const,
    );
    setFormField('tnc', {
      dataTypes: requiredTypes,
      agreementsObj: Object.fromEntries(agreementEntries),
      valid: agreementEntries.every(([, agreements]) => hasRequiredAgreements(agreements)),
    });
  }, [pharmacy, couponCount, hasSaxenda, hasTryIt, savedAgreements, setFormField]);

  const saveAgreements = (type: TermsType, agreements: Agreements) =>
    store.dispatch(Pharmacy.setCheckoutCache({ tnc: { ...savedAgreements, [type]: agreements } }));
  const termsParams = useReturnTarget<TermsResult>('PharmacyTNC', ({ dataType, value: agreements }) =>
    saveAgreements(dataType, agreements),
  );

  const toggleTerms = () => {
    const isAccepted = areAllAccepted(agreementsObj.default);
    saveAgreements('default', [{ value: !isAccepted }]);
  };
  const goToTNC = (dataType: TermsType) =>
    navigation.navigate(ScreenNames.TermsAndConditions, {
      ...termsParams,
      dataType,
      agreements: agreementsObj[dataType],
    });

  return { pharmacy, termsTypes, agreementsObj, toggleTerms, goToTNC };
}
