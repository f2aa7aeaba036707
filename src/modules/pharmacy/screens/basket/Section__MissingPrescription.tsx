import { useNavigation } from '@react-navigation/native';
import Warning from '@tabler/icons/outline/alert-triangle.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { BasketSectionType, SHOULD_SHOW_SUBTOTAL } from '@/modules/orders/basket/constants';
import { calculateSubtotal } from '@/modules/orders/basket/prices';
import type { BasketItem } from '@/modules/orders/basket/schemas';

import { Note__TBDPriceInfo } from '../../products/NoPriceModal';
import { ScreenNames } from '../../routeNames';
import { rowsOf, SectionEnd, sectionStyles } from './sectionFrame';

const warningColor = '#D1431B';

export function missingPrescriptionRows(items: BasketItem[], onlySection: boolean) {
  const subtotal = calculateSubtotal(items);
  const head = <MissingPrescriptionSectionHeader products={items} />;
  const foot = (
    <View style={[sectionStyles.foot, styles.foot]}>
      {SHOULD_SHOW_SUBTOTAL && !subtotal && <Note__TBDPriceInfo />}
      <SectionEnd onlySection={onlySection} sum={{ subtotal }} />
    </View>
  );
  return rowsOf({ key: BasketSectionType.MISSING_PRESCRIPTION, items, head, foot });
}

function MissingPrescriptionSectionHeader({ products }: { products: BasketItem[] }) {
  const navigation = useNavigation();
  const attach = () => navigation.navigate(ScreenNames.MissingPrescriptionSelector, { products });

  return (
    <View style={styles.head}>
      <MissingPrescriptionBanner />
      <View style={sectionStyles.spread}>
        <Text xClass="Body2">{products.length === 1 ? '1 Item' : `${products.length} Items`}</Text>
        <Button title="Attach" xClass="btn003Primary" onPress={attach} style={styles.attach} />
      </View>
    </View>
  );
}

const MissingPrescriptionBanner = () => (
  <View style={[sectionStyles.name, styles.banner]}>
    <Warning width={24} height={24} color="white" />
    <View style={sectionStyles.texts}>
      <Text role="heading" xClass={['Body2', 'white']}>
        Missing Prescription
      </Text>
      <Text xClass={['Label1', 'white']}>A prescription is required to purchase the items below</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  banner: { paddingVertical: 12, backgroundColor: warningColor },
  attach: { backgroundColor: warningColor },
  head: { gap: 20, paddingBottom: 12 },
  foot: { paddingTop: 12 },
});
