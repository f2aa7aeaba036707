import Bag from '@tabler/icons/outline/shopping-bag.svg';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { BasketSectionType, SHOULD_SHOW_SUBTOTAL } from '@/modules/orders/basket/constants';
import { calculateSubtotal, hasZeroOrNullPrices } from '@/modules/orders/basket/prices';
import type { BasketItem } from '@/modules/orders/basket/schemas';

import { Note__TBDPriceInfo } from '../../products/NoPriceModal';
import { BasketSectionHeader, createSectionRows, HeaderLine, SubtotalAndDivider, sectionStyles } from './sectionParts';

const { gray100, gray400 } = Theme.Colors.brand;

export function createNonPrescriptionRows(items: BasketItem[], isOnlySection: boolean) {
  const hasMissingPrices = hasZeroOrNullPrices(items);
  const header = (
    <View style={sectionStyles.header}>
      <Header__NonPrescription />
      <BasketSectionHeader />
    </View>
  );
  const footer = (
    <View style={sectionStyles.footer}>
      {SHOULD_SHOW_SUBTOTAL && hasMissingPrices && <Note__TBDPriceInfo />}
      <SubtotalAndDivider
        isOnlySection={isOnlySection}
        subtotalProps={{ subtotal: calculateSubtotal(items), isIncomplete: hasMissingPrices }}
      />
    </View>
  );
  return createSectionRows({ key: BasketSectionType.NONPRESCRIPTION, items, header, footer });
}

const Header__NonPrescription = () => (
  <View>
    <View style={sectionStyles.titleRow}>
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
