import { StyleSheet, useWindowDimensions } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { RouteName } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { MenuRow } from './MenuRow';

const pharmacyRoutes: RouteName[] = [
  'Pharmacy/PharmacyLanding',
  'PharmacyModal__TestScreen',
  'Pharmacy/Basket',
  'Pharmacy/CatalogSearch',
  'Pharmacy/EditPrescriptionSection',
  'Pharmacy/Transactions',
  'Pharmacy/ViewPrescription',
  'Pharmacy/FileSelector',
  'Pharmacy/MissingPrescriptionSelector',
  'Pharmacy/OrderScreen',
  'Pharmacy/CheckoutInfo',
  'Pharmacy/PWDSCForm',
  'Flow__Chat/OrderChatScreen',
  'Pharmacy/PWDSelector',
];

/** With the status -1, the prompt lets patients register with an access code. */
const quorvelaPromptParams = { __modifierKey: 'Quorvela', programStatus: -1 };

/** Lets testers open the pharmacy's screens and the prompt about the coaching programme Quorvela directly. */
export function TestScreen() {
  const dimensions = useWindowDimensions();
  return (
    <PlainScreen title="Pharmacy Test Screens">
      <Text style={styles.dimensions}>Dimensions Details: {JSON.stringify(dimensions)}</Text>
      {pharmacyRoutes.map((route) => (
        <MenuRow key={route} title={route} route={route} />
      ))}
      <MenuRow title="Quorvela" route="Modal__Confirmation" params={quorvelaPromptParams} />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ dimensions: { margin: 20 } });
