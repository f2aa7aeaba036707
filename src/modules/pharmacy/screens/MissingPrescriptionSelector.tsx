/*
 * Shows the products from the route params as checkboxes and passes the chosen ones on to the file
 * selector. The selection is local state, a list of `itemid` values: `toggleProduct` changes it,
 * the checkboxes and the button "Next" read it, and `openFileSelector` sends it along as
 * `basketItemIDs`.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { PharmacySelectorSourceRequests } from '@/modules/orders/basket/constants';

import { getProductInfo, ProductListItemInfo } from '../components/ProductListItemInfo';
import { ScreenNames } from '../routeNames';

/** Lets the patient select the medicines for which to attach a prescription. */
export function MissingPrescriptionSelector({ route }: ScreenProps<'Pharmacy/MissingPrescriptionSelector'>) {
  const navigation = useNavigation();
  // Without params the list is empty, so nothing can be selected and "Next" stays disabled.
  const products = route.params?.products ?? [];
  // Runs on the first render only, so later params don't change the selection. A sole product
  // starts selected and the patient can go on at once; with two or more, the patient has to
  // choose.
  const [selectedIDs, setSelectedIDs] = useState(() => {
    const hasSingleProduct = products.length === 1;
    return hasSingleProduct ? products.map(({ itemid = '' }) => itemid) : [];
  });
  // Works from the previous state, so that quick presses in a row don't undo each other. With '1'
  // and '2' selected, toggling '2' leaves '1', and toggling '3' appends it.
  const toggleProduct = (id: string) =>
    setSelectedIDs((previousIDs) =>
      previousIDs.includes(id) ? previousIDs.filter((previousID) => previousID !== id) : [...previousIDs, id],
    );

  // The source request tells the file selector what the IDs are for. Without it, the file would be
  // handled in the default way described at `AttachParams`.
  const openFileSelector = () =>
    navigation.navigate(ScreenNames.FileSelector, {
      __sourceRequest: PharmacySelectorSourceRequests.MapMissingPrescriptionItems,
      basketItemIDs: selectedIDs,
    });

  return (
    <PlainScreen
      title="Missing Prescription"
      headType="close"
      lastComponentFloating={false}
      lastComponent={
        <BottomButton
          onlyPrimary
          primaryTitle="Next"
          primaryDisabled={selectedIDs.length === 0}
          onPressPrimary={openFileSelector}
        />
      }
    >
      <View style={styles.page}>
        <View style={styles.headings}>
          <Text role="heading" xClass="Title1">
            Select items to upload prescriptions
          </Text>
          <Text xClass={['Body3', 'gray400']}>A prescription is required to purchase the items below</Text>
        </View>
        {products.map(({ itemid = '', ...item }) => (
          <SystemCheckbox
            key={itemid}
            value={selectedIDs.includes(itemid)}
            onPress={() => toggleProduct(itemid)}
            nodeElement={<ProductListItemInfo {...getProductInfo(item.profileObject ?? item)} />}
            containerStyle={styles.row}
            contentContainerStyle={styles.product}
          />
        ))}
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16, padding: 20 },
  headings: { gap: 6 },
  row: { flexDirection: 'row-reverse', gap: 15 },
  product: { flex: 1 },
});
