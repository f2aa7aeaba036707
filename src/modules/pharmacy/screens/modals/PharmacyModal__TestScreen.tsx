import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import type { RouteArgs } from '@/core/navigation/Route';
import { StackActions } from '@/core/navigation/StackActions';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { ModalNames, ScreenNames } from '../../routeNames';

const title = 'Pharmacy 3.5 Modals';
const pharmacistParams = { firstName: 'Juan', orderid: 'sample', pharmacistInfo: { name: 'Bea Ramos' } };
const product = { title: 'Paracetamol Tablet 500 mg', subtitle: 'Paracetamol', maxprice: 2.75 };
const removalParams = { product, productIndex: 0, prevRoute: { name: ScreenNames.TestScreen }, responseKey: 'sample' };

const sampleModals: Record<string, RouteArgs> = {
  'Reorder with Basket Items': [ModalNames.ReorderWithBasketItems],
  'Prescription Order Options': [ModalNames.PrescriptionOrderOptions, { prescriptionID: 'sample' }],
  'Edit Prescription': [ModalNames.EditNonPrescription, { basketItems: [{ itemid: 'sample' }] }],
  'Remove Product Item': [ModalNames.RemoveProduct, removalParams],
  'Pharmacist Assigned': [ModalNames.PharmacistAssigned, pharmacistParams],
  'Unavailable Items': [ModalNames.UnavailableItems, { ...pharmacistParams, unavailableItems: [product.title] }],
};

/** Lets developers open the modals of the pharmacy with sample data. */
export function PharmacyModal__TestScreen() {
  const navigation = useNavigation();
  return (
    <PlainScreen title={title}>
      <View style={styles.page}>
        <Text role="heading" xClass="Title1">
          {title}
        </Text>
        {Object.entries(sampleModals).map(([buttonTitle, nameAndParams]) => (
          <Button
            key={buttonTitle}
            title={buttonTitle}
            xClass="btn004Blue"
            onPress={() => navigation.dispatch(StackActions.push(...nameAndParams))}
          />
        ))}
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ page: { gap: 12, padding: 20 } });
