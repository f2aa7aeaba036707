/*
 * Shows the pharmacy chosen for the order and collects the patient's consent to its terms.
 * `useProcessingPharmacy` selects the pharmacy and writes it to the form as this item's value,
 * from which the component then renders. The links to the terms come from the same hook, and the
 * choices made on the terms screen return through `screenParamsHandler`, which merges them into
 * that value. The validator reads the same value, so the field becomes valid only with a real
 * pharmacy and the required agreements.
 */
import { StyleSheet, View } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ItemProps, ScreenParamsHandler, Validator } from '@/modules/forms/types';
import { hasRequiredAgreements } from '@/modules/modals/terms/agreements';
import { ScreenNames, TNCDataTypes } from '@/modules/modals/terms/constants';
import { PharmacyDetails } from '@/modules/orderDetails/components/PharmacyDetails';
import { NoSupportedPharmacy__PharmacyObject } from '@/modules/orders/constants';
import { partnerImages, pharmacyChainImages } from '@/modules/orders/partners/logos';
import { Language } from '@/texts/Language';

import type { SharedData } from '../definition';
import {
  areAllAccepted,
  type ProcessingPharmacyItem,
  type SelectedPharmacy,
  useProcessingPharmacy,
} from './useProcessingPharmacy';

type MaybePharmacy = SelectedPharmacy | null | undefined;

/** The placeholder `NoSupportedPharmacy__PharmacyObject` is selected if no pharmacy delivers to the city. */
const isRealPharmacy = (selected: MaybePharmacy): selected is SelectedPharmacy =>
  !!selected?.pharmacy && selected.pharmacy !== NoSupportedPharmacy__PharmacyObject.partnercode;

/** Shows the pharmacy that processes the order, its operating hours and its terms. */
export function RenderItem__OrderProcessedBy(props: ItemProps<ProcessingPharmacyItem, SharedData>) {
  // This call has to stay above the early return. Hooks must run on every render, and this one
  // selects the pharmacy, so without it there would never be a value to show.
  const { couponTerms, goToTnCs, goToSaxendaTNC } = useProcessingPharmacy(props);
  const { hasDefaultRedeemables, hasSaxenda } = props.sharedData;
  const { value: selectedPharmacy } = props.item;
  // The validator uses the same check, so whenever this section is hidden, the field is invalid
  // too.
  if (!isRealPharmacy(selectedPharmacy)) return null;

  // Without default redeemables the terms count as accepted here, and the text is "txt192". With
  // them, it stays "txt249" until each agreement in `couponTerms` is accepted.
  const areTermsAccepted = !hasDefaultRedeemables || areAllAccepted(selectedPharmacy, couponTerms);
  const termsText = Language.get(areTermsAccepted ? 'txt192' : 'txt249', { functions: { $1: goToTnCs } });
  // Takes effect only for orders with default redeemables, because `customPartnerImage` is
  // undefined for the others.
  const renderCouponLogos = hasSaxenda ? renderProgrammeLogos : renderPharmacyChainLogos;
  return (
    <View>
      <Headings heading={Language.get('txt092')} containerStyle={styles.block} />
      <PharmacyDetails
        partnercode={selectedPharmacy.pharmacy}
        showDeliveryCutoff={false}
        customPartnerImage={hasDefaultRedeemables ? renderCouponLogos : undefined}
        containerStyle={styles.block}
      />
      {!hasDefaultRedeemables && Language.get('txt093')}
      <View style={styles.terms}>
        {hasSaxenda && (
          <ShadowPanel style={styles.optIn}>
            <SystemCheckbox
              value={areAllAccepted(selectedPharmacy, TNCDataTypes.saxenda)}
              onPress={goToSaxendaTNC}
              checkboxLabel="I want to join the Rezodir Program"
              nodeElement={
                <Text xClass={['Body3', 'gray400']}>
                  By ticking off the checkbox, you accept <Text xClass="Hyperlink3">Rezodir’s Term & Conditions</Text>
                </Text>
              }
              containerStyle={styles.optInRow}
            />
          </ShadowPanel>
        )}
        <Text xClass="textCenter">{termsText}</Text>
      </View>
    </View>
  );
}

/**
 * The logos get capitalised names because JSX reads a lower-case tag as a built-in element, not as
 * a component.
 */
const { southstar: SouthStarLogo, devudor: DevudorLogo, rose: RoseLogo, stjoseph: StJosephLogo } = pharmacyChainImages;
const { didazedizu: TessalinePharmacyLogo, saxenda: ProgrammeLogo } = partnerImages;

/**
 * The logos are hidden from screen readers as one group, so none of them needs a label.
 */
const renderPharmacyChainLogos = () => (
  <View aria-hidden style={styles.logos}>
    <View style={styles.logoRow}>
      <SouthStarLogo width={130} height={44} />
      <DevudorLogo width={130} height={44} />
    </View>
    <View style={styles.logoRow}>
      <RoseLogo width={130} height={36} />
      <StJosephLogo width={130} height={36} />
    </View>
  </View>
);

/**
 * Takes the place of the four chain logos when `hasSaxenda` is true.
 */
const renderProgrammeLogos = () => (
  <View aria-hidden style={styles.logos}>
    <TessalinePharmacyLogo width={193} height={50} />
    <View style={styles.logoRow}>
      <View style={styles.framed}>
        <ProgrammeLogo width={98} height={98} />
      </View>
      <SouthStarLogo width={100} height={100} />
    </View>
  </View>
);

/** Saves the agreements from the terms screen. Returns false for the results of other screens. */
const screenParamsHandler: ScreenParamsHandler<ProcessingPharmacyItem> = (setItemValue, result, item) => {
  const { source: sourceScreen, dataType: termsType, value: agreements } = result;
  // A result from the terms screen that lacks the type or the agreements is declined too, so the
  // stored value stays unchanged.
  if (sourceScreen !== ScreenNames.TermsAndConditions || !termsType || !agreements) return false;
  const newAgreements = { [termsType]: agreements };
  // Only the agreements of the returned type are replaced. If `devudor` and `saxenda` are stored
  // and the result is for `saxenda`, the `devudor` agreements are kept. The order of the spreads
  // matters: the new agreements come last, so that they win.
  const selectedPharmacy = { ...item.value, agreementsObj: { ...item.value?.agreementsObj, ...newAgreements } };
  // Keep a copy of the agreements, because `selectedPharmacy` is replaced when the patient selects another city.
  const agreementsForNextPharmacy = { ...item.agreementsForNextPharmacy, ...newAgreements };
  // Both copies are written in one call, so they agree about the terms that the patient has just
  // answered.
  setItemValue(selectedPharmacy, { agreementsForNextPharmacy });
  return true;
};

/**
 * The pharmacy check must come first: it ensures that there is a value before `agreementsObj` is
 * read. An unset pharmacy and the placeholder both give false. After that, a single terms type
 * without its required agreements is enough to make the field invalid.
 */
const validator: Validator<ProcessingPharmacyItem> = ({ value: selectedPharmacy }) => ({
  valid: isRealPharmacy(selectedPharmacy) && Object.values(selectedPharmacy.agreementsObj).every(hasRequiredAgreements),
});

RenderItem__OrderProcessedBy.__screenParamsHandler = screenParamsHandler;
RenderItem__OrderProcessedBy.__validator = validator;

const styles = StyleSheet.create({
  block: { marginBottom: 20 },
  terms: { gap: 20, marginTop: 40 },
  optIn: { width: '100%' },
  optInRow: { minHeight: 71, paddingHorizontal: 15, paddingVertical: 8 },
  logos: { alignItems: 'center', gap: 20 },
  logoRow: { width: '100%', flexDirection: 'row', justifyContent: 'space-evenly', gap: 20 },
  framed: { borderWidth: 1, borderColor: Theme.Colors.brand.gray100 },
});
