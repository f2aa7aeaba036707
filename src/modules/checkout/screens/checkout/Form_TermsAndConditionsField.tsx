import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { CONSENT_LINKS } from '@/modules/accounts/constants';
import type { TermsType } from '@/modules/modals/terms/constants';
import { OperationalHours } from '@/modules/orderDetails/components/Pharmacy35Hours';
import { DIDazedizuSquareImage, PartnerTile } from '@/modules/orderDetails/components/partnerTiles';
import { partnerImages, pharmacyChainImages } from '@/modules/orders/partners/logos';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { areAllAccepted, useTermsField } from './useTermsField';

const acceptText = 'By ticking off the checkbox, you accept';
const termsLinkText = 'Term & Conditions';

type PatientProgrammeTexts = { title: string; acceptText: string; linkText: string };

/** "saxenda" is the id of Rezodir, a weight-management programme. */
const rezodirProgrammeTerms = 'saxenda';
const { saxenda: rezodirLogo } = partnerImages;

const patientProgrammeTexts: Partial<Record<TermsType, PatientProgrammeTexts>> = {
  [rezodirProgrammeTerms]: {
    title: 'I want to join the Rezodir Program',
    acceptText,
    linkText: `Rezodir’s ${termsLinkText}`,
  },
  saxendaWeighNow: {
    title: 'Weigh Now Terms & Conditions',
    acceptText: `${acceptText} the`,
    linkText: termsLinkText,
  },
  tryit: { title: 'Try-It Terms & Conditions', acceptText: `${acceptText} the`, linkText: termsLinkText },
};

export function Form_TermsAndConditionsField() {
  const { pharmacy, termsTypes, agreementsObj, toggleTerms, goToTNC } = useTermsField();
  if (!pharmacy) return null;
  const isRezodirProgrammeOrder = termsTypes.includes(rezodirProgrammeTerms);

  const renderCheckbox = (type: TermsType) => {
    const isAccepted = areAllAccepted(agreementsObj[type]);
    const texts = patientProgrammeTexts[type];
    if (!texts) return <GeneralTermsCheckbox key={type} isAccepted={isAccepted} onPress={toggleTerms} />;
    // The patient accepts the terms of a programme on another screen.
    return <PatientProgrammeCheckbox key={type} texts={texts} isAccepted={isAccepted} onPress={() => goToTNC(type)} />;
  };

  return (
    <View style={styles.field}>
      <Text role="heading" xClass="Title3">
        {Language.get('txt092')}
      </Text>
      <OrderProcessedByImages isRezodirProgrammeOrder={isRezodirProgrammeOrder} />
      <OperationalHours />
      {termsTypes.map(renderCheckbox)}
    </View>
  );
}

type CheckboxProps = { isAccepted: boolean; onPress: () => void };

function GeneralTermsCheckbox({ isAccepted, onPress }: CheckboxProps) {
  const navigation = useNavigation();
  const openTerms = () =>
    navigation.navigate(ScreenNames.WebViewScreen, { title: 'Terms of Use', url: CONSENT_LINKS.VX__Terms });
  const label = (
    <>
      I agree to the{' '}
      <Text role="link" xClass={['Hyperlink1', 'linkColor']} onPress={openTerms}>
        Terms and Conditions
      </Text>
    </>
  );
  return <SystemCheckbox value={isAccepted} checkboxLabel={label} onPress={onPress} containerStyle={styles.checkbox} />;
}

const PatientProgrammeCheckbox = ({ texts, isAccepted, onPress }: CheckboxProps & { texts: PatientProgrammeTexts }) => (
  <SystemCheckbox
    value={isAccepted}
    containerStyle={styles.checkbox}
    onPress={onPress}
    checkboxLabel={texts.title}
    labelTextProps={{ xClass: 'Body2' }}
    nodeElement={
      <Text xClass="Paragraph2">
        {texts.acceptText} <Text xClass={['Hyperlink3', 'linkColor']}>{texts.linkText}</Text>
      </Text>
    }
  />
);

const OrderProcessedByImages = ({ isRezodirProgrammeOrder }: { isRezodirProgrammeOrder: boolean }) => (
  <View style={styles.tiles}>
    <DIDazedizuSquareImage />
    {isRezodirProgrammeOrder && (
      <>
        <PartnerTile logo={pharmacyChainImages.southstar} name="Partner pharmacy" />
        <PartnerTile logo={rezodirLogo} name="Rezodir" />
      </>
    )}
  </View>
);

export const PaymentOptions = () => (
  <View style={styles.note}>
    <Text xClass={['Paragraph2', 'textCenter']}>
      Order total (including service fee and discounts, if applicable) will be calculated once our pharmacists confirmed
      your order.
    </Text>
    <Text xClass={['Paragraph2', 'textCenter']}>We accept Gcash, Maya, Debit & Credit cards.</Text>
  </View>
);

const { gray10, gray200 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  field: { gap: 15, marginTop: 20 },
  tiles: { flexDirection: 'row', gap: 10 },
  checkbox: { padding: 15, borderWidth: 1, borderRadius: 10, borderColor: gray200 },
  note: { gap: 10, padding: 15, borderRadius: 10, backgroundColor: gray10 },
});
