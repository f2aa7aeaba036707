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
import { createSectionRows, SubtotalAndDivider, sectionStyles } from './sectionParts';

const warningColor = '#D1431B';

export function createMissingPrescriptionRows(items: BasketItem[], isOnlySection: boolean) {
  const subtotal = calculateSubtotal(items);
  const hasNoPrices = !subtotal;
  const header = <MissingPrescriptionSectionHeader products={items} />;
  const footer = (
    <View style={[sectionStyles.footer, styles.footer]}>
      {SHOULD_SHOW_SUBTOTAL && hasNoPrices && <Note__TBDPriceInfo />}
      <SubtotalAndDivider isOnlySection={isOnlySection} subtotalProps={{ subtotal }} />
    </View>
  );
  return createSectionRows({ key: BasketSectionType.MISSING_PRESCRIPTION, items, header, footer });
}

function MissingPrescriptionSectionHeader({ products }: { products: BasketItem[] }) {
  const navigation = useNavigation();
  const openItemSelector = () => navigation.navigate(ScreenNames.MissingPrescriptionSelector, { products });
  const itemCount = products.length === 1 ? '1 Item' : `${products.length} Items`;

  return (
    <View style={styles.header}>
      <MissingPrescriptionBanner />
      <View style={sectionStyles.spaceBetween}>
        <Text xClass="Body2">{itemCount}</Text>
        <Button title="Attach" xClass="btn003Primary" onPress={openItemSelector} style={styles.attachButton} />
      </View>
    </View>
  );
}

const MissingPrescriptionBanner = () => (
  <View style={[sectionStyles.titleRow, styles.banner]}>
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
  attachButton: { backgroundColor: warningColor },
  header: { gap: 20, paddingBottom: 12 },
  footer: { paddingTop: 12 },
});
