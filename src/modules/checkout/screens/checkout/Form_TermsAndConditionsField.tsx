import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { CONSENT_LINKS } from '@/modules/accounts/constants';
import type { TNCDataType } from '@/modules/modals/terms/constants';
import { OperationalHours } from '@/modules/orderDetails/components/Pharmacy35Hours';
import { DIDazedizuSquareImage, PartnerTile } from '@/modules/orderDetails/components/partnerTiles';
import { partnerImages, pharmacyChainImages } from '@/modules/orders/partners/logos';
import { ScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { areAllAccepted, useTermsField } from './useTermsField';

const accept = 'By ticking off the checkbox, you accept';
const terms = 'Term & Conditions';

const programmes: Partial<Record<TNCDataType, { title: string; sentence: string; link: string }>> = {
  saxenda: { title: 'I want to join the Rezodir Program', sentence: accept, link: `Rezodir’s ${terms}` },
  saxendaWeighNow: { title: 'Weigh Now Terms & Conditions', sentence: `${accept} the`, link: terms },
  tryit: { title: 'Try-It Terms & Conditions', sentence: `${accept} the`, link: terms },
};

export function Form_TermsAndConditionsField() {
  const navigation = useNavigation();
  const { pharmacy, dataTypes, agreementsObj, toggleTerms, goToTNC } = useTermsField();
  if (!pharmacy) return null;

  const readTerms = () =>
    navigation.navigate(ScreenNames.WebViewScreen, { title: 'Terms of Use', url: CONSENT_LINKS.VX__Terms });

  function blockOf(type: TNCDataType) {
    const box = { value: areAllAccepted(agreementsObj[type]), containerStyle: styles.box };
    const programme = programmes[type];
    if (!programme) {
      const label = (
        <>
          I agree to the{' '}
          <Text role="link" xClass={['Hyperlink1', 'linkColor']} onPress={readTerms}>
            Terms and Conditions
          </Text>
        </>
      );
      return <SystemCheckbox key={type} {...box} checkboxLabel={label} onPress={toggleTerms} />;
    }
    return (
      <SystemCheckbox
        key={type}
        {...box}
        onPress={() => goToTNC(type)}
        checkboxLabel={programme.title}
        labelTextProps={{ xClass: 'Body2' }}
        nodeElement={
          <Text xClass="Paragraph2">
            {programme.sentence} <Text xClass={['Hyperlink3', 'linkColor']}>{programme.link}</Text>
          </Text>
        }
      />
    );
  }

  return (
    <View style={styles.field}>
      <Text role="heading" xClass="Title3">
        {Language.get('txt092')}
      </Text>
      <OrderProcessedByImages dataTypes={dataTypes} />
      <OperationalHours />
      {dataTypes.map(blockOf)}
    </View>
  );
}

const OrderProcessedByImages = ({ dataTypes }: { dataTypes: TNCDataType[] }) => (
  <View style={styles.tiles}>
    <DIDazedizuSquareImage />
    {dataTypes.includes('saxenda') && (
      <>
        <PartnerTile logo={pharmacyChainImages.southstar} name="Partner pharmacy" />
        <PartnerTile logo={partnerImages.saxenda} name="Rezodir" />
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
  box: { padding: 15, borderWidth: 1, borderRadius: 10, borderColor: gray200 },
  note: { gap: 10, padding: 15, borderRadius: 10, backgroundColor: gray10 },
});
