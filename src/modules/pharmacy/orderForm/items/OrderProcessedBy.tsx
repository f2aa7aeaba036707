import { StyleSheet, View } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ItemProps, ScreenParamsHandler, Validator } from '@/modules/forms/types';
import { isAgreed } from '@/modules/modals/terms/agreements';
import { ScreenNames, TNCDataTypes } from '@/modules/modals/terms/constants';
import { PharmacyDetails } from '@/modules/orderDetails/components/PharmacyDetails';
import { NoSupportedPharmacy__PharmacyObject } from '@/modules/orders/constants';
import { partnerImages, pharmacyChainImages } from '@/modules/orders/partners/logos';
import { Language } from '@/texts/Language';

import type { SharedData } from '../definition';
import {
  areAllAccepted,
  type ProcessedByItem,
  type SelectedPharmacy,
  useProcessingPharmacy,
} from './useProcessingPharmacy';

const isServed = (value?: SelectedPharmacy | null): value is SelectedPharmacy =>
  !!value?.pharmacy && value.pharmacy !== NoSupportedPharmacy__PharmacyObject.partnercode;

/** The pharmacy that takes the order, with its hours and its terms. */
export function RenderItem__OrderProcessedBy(props: ItemProps<ProcessedByItem, SharedData>) {
  const { couponTerms, goToTnCs, goToSaxendaTNC } = useProcessingPharmacy(props);
  const { hasDefaultRedeemables, hasSaxenda } = props.sharedData;
  const { value } = props.item;
  if (!isServed(value)) return null;

  const isAccepted = !hasDefaultRedeemables || areAllAccepted(value, couponTerms);
  const couponImages = hasSaxenda ? programmeLogos : chainLogos;
  return (
    <View>
      <Headings heading={Language.get('txt092')} containerStyle={styles.block} />
      <PharmacyDetails
        partnercode={value.pharmacy}
        showDeliveryCutoff={false}
        customPartnerImage={hasDefaultRedeemables ? couponImages : undefined}
        containerStyle={styles.block}
      />
      {!hasDefaultRedeemables && Language.get('txt093')}
      <View style={styles.terms}>
        {hasSaxenda && (
          <ShadowPanel style={styles.optIn}>
            <SystemCheckbox
              value={areAllAccepted(value, TNCDataTypes.saxenda)}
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
        <Text xClass="textCenter">
          {Language.get(isAccepted ? 'txt192' : 'txt249', { functions: { $1: goToTnCs } })}
        </Text>
      </View>
    </View>
  );
}

const { southstar: SouthStar, devudor: Devudor, rose: Rose, stjoseph: StJoseph } = pharmacyChainImages;
const { didazedizu: OwnPharmacy, saxenda: Programme } = partnerImages;

const chainLogos = () => (
  <View aria-hidden style={styles.logos}>
    <View style={styles.logoRow}>
      <SouthStar width={130} height={44} />
      <Devudor width={130} height={44} />
    </View>
    <View style={styles.logoRow}>
      <Rose width={130} height={36} />
      <StJoseph width={130} height={36} />
    </View>
  </View>
);

const programmeLogos = () => (
  <View aria-hidden style={styles.logos}>
    <OwnPharmacy width={193} height={50} />
    <View style={styles.logoRow}>
      <View style={styles.framed}>
        <Programme width={98} height={98} />
      </View>
      <SouthStar width={100} height={100} />
    </View>
  </View>
);

const screenParamsHandler: ScreenParamsHandler<ProcessedByItem> = (write, { source, dataType, value }, item) => {
  if (source !== ScreenNames.TermsAndConditions || !dataType || !value) return false;
  const agreementsObj = { ...item.value?.agreementsObj, [dataType]: value };
  write({ ...item.value, agreementsObj }, { answered: { ...item.answered, [dataType]: value } });
  return true;
};

const validator: Validator<ProcessedByItem> = ({ value }) => ({
  valid: isServed(value) && Object.values(value.agreementsObj).every(isAgreed),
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
