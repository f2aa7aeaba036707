import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { isWebURL } from '@/core/urls';
import { CONSENT_LINKS } from '@/modules/accounts/constants';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps } from '@/modules/forms/types';
import type { Agreement } from '@/modules/modals/terms/agreements';
import { ScreenNames, type TNCDataType, TNCDataTypes } from '@/modules/modals/terms/constants';
import { TAndCs } from '@/modules/modals/terms/TAndCs';
import { type City, defaultPharmacies } from '@/modules/orders/constants';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import { getFinalPharmacyObjectByForm } from '@/modules/orders/pharmacyRules';

import type { SharedData } from '../definition';
import type { MedicineItems } from '../formItems';

type Agreements = Partial<Record<TNCDataType, Agreement[]>>;

export type SelectedPharmacy = {
  pharmacyObj: PartnerRecord;
  pharmacy: string;
  termsurl?: string;
  agreementsObj: Agreements;
};

/** `answered` is what the patient has said on the terms screen. It outlasts every new choice of the pharmacy. */
export type ProcessedByItem = CustomItem<SelectedPharmacy, { answered?: Agreements }>;

function getTNCDataTypes(partnercode: string, { hasDefaultRedeemables, hasSaxenda }: SharedData): TNCDataType[] {
  const { devudor, saxenda, saxendaWeighNow } = TNCDataTypes;
  const isProgramme = partnercode === defaultPharmacies.VX_PHARMACY && hasDefaultRedeemables && hasSaxenda;
  return isProgramme ? [devudor, saxenda, saxendaWeighNow] : [devudor];
}

const allTicked = (type: TNCDataType): Agreement[] =>
  TAndCs[type].agreements.map(({ optional = false }) => ({ optional, value: true }));

/** Chooses the pharmacy by the city and the coupons, and gives the ways to its terms. */
export function useProcessingPharmacy(props: ItemProps<ProcessedByItem, SharedData>) {
  const { item, formData, setValue, targetData, sourceRequest, sharedData } = props;
  const { hasDefaultRedeemables, hasSaxenda } = sharedData;
  const navigation = useNavigation();
  const { key, name } = useRoute();
  const partners = useAppSelector((state) => state.Partner.partners);
  const city = (formData as MedicineItems).city?.value;

  const getSelectedPharmacy = useEffectEvent((place: City, known: PartnerRecord[]) => {
    const pharmacyObj = getFinalPharmacyObjectByForm(known, place, hasDefaultRedeemables, hasSaxenda);
    const { partnercode: pharmacy, termsurl } = pharmacyObj;
    const agreementsObj = Object.fromEntries(
      getTNCDataTypes(pharmacy, sharedData).map((type) => [type, item.answered?.[type] ?? allTicked(type)]),
    );
    setValue(targetData, item.id)({ pharmacyObj, pharmacy, termsurl, agreementsObj });
  });
  useEffect(() => {
    if (city && partners.length) getSelectedPharmacy(city, partners);
  }, [city, partners]);

  const hasPartners = partners.length > 0;
  useEffect(() => {
    if (city && !hasPartners) navigation.navigate('Modal__TechnicalDifficulties', { retryType: 'PartnerData' });
  }, [city, hasPartners, navigation]);

  const askAbout = (dataType: TNCDataType) =>
    navigation.navigate(ScreenNames.TermsAndConditions, {
      prevState: { key, name },
      agreements: item.value?.agreementsObj[dataType],
      dataType,
      __sourceRequest: sourceRequest(),
      extraScreenParams: { targetData, fieldName: item.id },
    });
  const couponTerms = hasSaxenda ? TNCDataTypes.saxendaWeighNow : TNCDataTypes.devudor;

  function goToTnCs() {
    const url = item.value?.termsurl ?? '';
    if (hasDefaultRedeemables) askAbout(couponTerms);
    else if (isWebURL(url)) navigation.navigate('Flow__Viewers/PDFViewer', { url, title: '' });
    else navigation.navigate('Flow__Viewers/Webview', { title: 'Terms of Use', url: CONSENT_LINKS.VX__Terms });
  }
  return { couponTerms, goToTnCs, goToSaxendaTNC: () => askAbout(TNCDataTypes.saxenda) };
}

export const areAllAccepted = (processing: SelectedPharmacy | null | undefined, type: TNCDataType): boolean =>
  processing?.agreementsObj[type]?.every(({ value }) => value) ?? false;
