import { useNavigation } from '@react-navigation/native';
import Warning from '@tabler/icons/outline/alert-triangle.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { SHOULD_SHOW_SUBTOTAL } from '@/modules/orders/basket/constants';
import { calculateSubtotal } from '@/modules/orders/basket/prices';
import type { BasketItem } from '@/modules/orders/basket/replies';

import { Note__TBDPriceInfo } from '../../products/NoPriceModal';
import { ScreenNames } from '../../routeNames';
import { Lines, SectionEnd, sectionStyles } from './sectionFrame';

const warningColor = '#D1431B';

type Props = { basketItems: BasketItem[]; onlySection: boolean };

export function Section__MissingPrescription({ basketItems, onlySection }: Props) {
  const navigation = useNavigation();
  const subtotal = calculateSubtotal(basketItems);
  const attach = () => navigation.navigate(ScreenNames.MissingPrescriptionSelector, { products: basketItems });
  return (
    <View style={sectionStyles.section}>
      <MissingPrescriptionBanner />
      <View style={sectionStyles.spread}>
        <Text xClass="Body2">{basketItems.length === 1 ? '1 Item' : `${basketItems.length} Items`}</Text>
        <Button title="Attach" xClass="btn003Primary" onPress={attach} style={styles.attach} />
      </View>
      <View style={styles.lines}>
        <Lines items={basketItems} />
      </View>
      {SHOULD_SHOW_SUBTOTAL && !subtotal && <Note__TBDPriceInfo />}
      <SectionEnd onlySection={onlySection} sum={{ subtotal }} />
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
  lines: { marginVertical: -8 },
});
