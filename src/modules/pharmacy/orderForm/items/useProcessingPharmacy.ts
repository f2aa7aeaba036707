/*
 * Selects the pharmacy for an order and opens the terms that belong to it. When the city or the
 * stored partners change, an effect applies the pharmacy rules and writes the pharmacy, with its
 * agreements, as the item's value. The returned functions read this value to open the right terms.
 * Choices made on the terms screen are also kept in `agreementsForNextPharmacy`, from which the
 * next selection takes them over.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { isWebURL } from '@/core/urls';
import { CONSENT_LINKS } from '@/modules/accounts/constants';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps } from '@/modules/forms/types';
import type { Agreement } from '@/modules/modals/terms/agreements';
import { ScreenNames, type TermsType, TNCDataTypes } from '@/modules/modals/terms/constants';
import { TAndCs } from '@/modules/modals/terms/TAndCs';
import { type City, defaultPharmacies } from '@/modules/orders/constants';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import { getFinalPharmacyObjectByForm } from '@/modules/orders/pharmacyRules';

import type { SharedData } from '../definition';
import type { MedicineItems } from '../formItems';

/**
 * Partial, because a pharmacy has entries only for the terms types that apply to the order.
 */
type Agreements = Partial<Record<TermsType, Agreement[]>>;

/**
 * `pharmacy` and `termsurl` repeat values from `pharmacyObj`, so the three must be replaced
 * together.
 */
export type SelectedPharmacy = {
  pharmacyObj: PartnerRecord;
  /** The pharmacy's partner code. */
  pharmacy: string;
  termsurl?: string;
  agreementsObj: Agreements;
};

export type ProcessingPharmacyItem = CustomItem<
  SelectedPharmacy,
  {
    /** The patient's choices on the terms screen. They also apply to the pharmacy of the next selected city. */
    agreementsForNextPharmacy?: Agreements;
  }
>;

function getTNCDataTypes(partnercode: string, { hasDefaultRedeemables, hasSaxenda }: SharedData): TermsType[] {
  const { devudor, saxenda, saxendaWeighNow } = TNCDataTypes;
  // All three conditions must hold. At any other pharmacy, or with either flag false, only the
  // `devudor` terms apply.
  const isProgrammeOrder = partnercode === defaultPharmacies.VX_PHARMACY && hasDefaultRedeemables && hasSaxenda;
  return isProgrammeOrder ? [devudor, saxenda, saxendaWeighNow] : [devudor];
}

/**
 * Agreements start out as accepted, including the optional ones, so the patient acts only to
 * withdraw one. An agreement without `optional` in its definition counts as required.
 */
const createDefaultAgreements = (termsType: TermsType): Agreement[] =>
  TAndCs[termsType].agreements.map(({ optional = false }) => ({ optional, value: true }));

/** Selects the pharmacy that processes the order, which depends on the city and the coupons. */
export function useProcessingPharmacy(props: ItemProps<ProcessingPharmacyItem, SharedData>) {
  const { item, formData, setValue: createSetter, targetData, sourceRequest, sharedData } = props;
  const { hasDefaultRedeemables, hasSaxenda } = sharedData;
  const navigation = useNavigation();
  const { key: routeKey, name: routeName } = useRoute();
  const storedPartners = useAppSelector((state) => state.Partner.partners);
  const selectedCity = (formData as MedicineItems).city?.value;

  // As an effect event, this reads the latest flags and agreements without making them
  // dependencies. It writes to the item, so an effect that depended on `item` would start itself
  // again.
  const selectPharmacy = useEffectEvent((city: City, partners: PartnerRecord[]) => {
    const pharmacyObj = getFinalPharmacyObjectByForm(partners, city, hasDefaultRedeemables, hasSaxenda);
    const { partnercode: pharmacy, termsurl } = pharmacyObj;
    // Earlier choices take precedence for each terms type. If three types apply and only `saxenda`
    // has been answered, its answer is reused and the other two get the defaults.
    const agreementEntries = getTNCDataTypes(pharmacy, sharedData).map((termsType) => [
      termsType,
      item.agreementsForNextPharmacy?.[termsType] ?? createDefaultAgreements(termsType),
    ]);
    const agreementsObj = Object.fromEntries(agreementEntries);
    const setSelectedPharmacy = createSetter(targetData, item.id);
    setSelectedPharmacy({ pharmacyObj, pharmacy, termsurl, agreementsObj });
  });
  useEffect(() => {
    // Nothing is selected until both the city and the partners are known.
    if (selectedCity && storedPartners.length) selectPharmacy(selectedCity, storedPartners);
  }, [selectedCity, storedPartners]);

  // The effect depends on this boolean and not on the array, so replacing one empty list with
  // another does not open the modal again.
  const hasPartners = storedPartners.length > 0;
  useEffect(() => {
    if (selectedCity && !hasPartners) {
      navigation.navigate('Modal__TechnicalDifficulties', { retryType: 'PartnerData' });
    }
  }, [selectedCity, hasPartners, navigation]);

  // `agreements` is undefined while no pharmacy is selected or if the selected one lacks these
  // terms. `fieldName` carries the id of this item along with the navigation.
  const openAgreements = (termsType: TermsType) =>
    navigation.navigate(ScreenNames.TermsAndConditions, {
      prevState: { key: routeKey, name: routeName },
      agreements: item.value?.agreementsObj[termsType],
      dataType: termsType,
      __sourceRequest: sourceRequest(),
      extraScreenParams: { targetData, fieldName: item.id },
    });
  const goToSaxendaTNC = () => openAgreements(TNCDataTypes.saxenda);

  // The component checks acceptance for this type and `goToTnCs` opens it, so the text and its
  // link refer to the same terms.
  const couponTerms = hasSaxenda ? TNCDataTypes.saxendaWeighNow : TNCDataTypes.devudor;
  // The order of the cases matters: default redeemables open the agreements even if the pharmacy
  // has its own terms URL. Otherwise a web URL opens in the PDF viewer, and the general terms are
  // the fallback.
  const goToTnCs = () => {
    const pharmacyTermsURL = item.value?.termsurl ?? '';
    if (hasDefaultRedeemables) {
      openAgreements(couponTerms);
    } else if (isWebURL(pharmacyTermsURL)) {
      navigation.navigate('Flow__Viewers/PDFViewer', { url: pharmacyTermsURL, title: '' });
    } else {
      navigation.navigate('Flow__Viewers/Webview', { title: 'Terms of Use', url: CONSENT_LINKS.VX__Terms });
    }
  };
  return { couponTerms, goToTnCs, goToSaxendaTNC };
}

/** Returns false if the pharmacy does not have these terms. */
export const areAllAccepted = (selectedPharmacy: SelectedPharmacy | null | undefined, termsType: TermsType): boolean =>
  selectedPharmacy?.agreementsObj[termsType]?.every(({ value: isAccepted }) => isAccepted) ?? false;
