import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { PharmacySelectorSourceRequests } from '@/modules/orders/basket/constants';

import { lookOf, ProductListItemInfo } from '../components/ProductListItemInfo';
import { ScreenNames } from '../routeNames';

/** Which of the medicines that wait for a prescription the next one covers. */
export function MissingPrescriptionSelector({ route }: ScreenProps<'Pharmacy/MissingPrescriptionSelector'>) {
  const navigation = useNavigation();
  const products = route.params?.products ?? [];
  const [ticked, setTicked] = useState(() => (products.length === 1 ? products.map(({ itemid = '' }) => itemid) : []));
  const toggle = (id: string) =>
    setTicked((ids) => (ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id]));

  const next = () =>
    navigation.navigate(ScreenNames.FileSelector, {
      __sourceRequest: PharmacySelectorSourceRequests.MapMissingPrescriptionItems,
      basketItemIDs: ticked,
    });

  return (
    <PlainScreen
      title="Missing Prescription"
      headType="close"
      lastComponentFloating={false}
      lastComponent={
        <BottomButton onlyPrimary primaryTitle="Next" primaryDisabled={!ticked.length} onPressPrimary={next} />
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
            value={ticked.includes(itemid)}
            onPress={() => toggle(itemid)}
            nodeElement={<ProductListItemInfo {...lookOf(item.profileObject ?? item)} />}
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
