import Bag from '@tabler/icons/outline/shopping-bag.svg';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { BasketSectionType, SHOULD_SHOW_SUBTOTAL } from '@/modules/orders/basket/constants';
import { calculateSubtotal, hasZeroOrNullPrices } from '@/modules/orders/basket/prices';
import type { BasketItem } from '@/modules/orders/basket/schemas';

import { Note__TBDPriceInfo } from '../../products/NoPriceModal';
import { BasketSectionHeader, HeaderLine, rowsOf, SectionEnd, sectionStyles } from './sectionFrame';

const { gray100, gray400 } = Theme.Colors.brand;

export function nonPrescriptionRows(items: BasketItem[], onlySection: boolean) {
  const TBD = hasZeroOrNullPrices(items);
  const head = (
    <View style={sectionStyles.head}>
      <Header__NonPrescription />
      <BasketSectionHeader />
    </View>
  );
  const foot = (
    <View style={sectionStyles.foot}>
      {SHOULD_SHOW_SUBTOTAL && TBD && <Note__TBDPriceInfo />}
      <SectionEnd onlySection={onlySection} sum={{ subtotal: calculateSubtotal(items), TBD }} />
    </View>
  );
  return rowsOf({ key: BasketSectionType.NONPRESCRIPTION, items, head, foot });
}

const Header__NonPrescription = () => (
  <View>
    <View style={sectionStyles.name}>
      <View style={styles.circle}>
        <Bag width={22} height={22} color={gray400} strokeWidth={1.5} />
      </View>
      <View style={sectionStyles.texts}>
        <Text role="heading" xClass="Title3" numberOfLines={1}>
          Non-Prescription Items
        </Text>
        <Text xClass="Label1" numberOfLines={1}>
          Items added from the catalog
        </Text>
      </View>
    </View>
    <HeaderLine />
  </View>
);

const styles = StyleSheet.create({
  circle: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 20,
    borderColor: gray100,
  },
});
