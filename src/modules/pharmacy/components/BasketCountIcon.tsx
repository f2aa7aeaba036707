import { useNavigation } from '@react-navigation/native';
import Basket from '@tabler/icons/outline/basket.svg';
import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useRetry } from '@/core/reading/useRetry';
import { useAppSelector } from '@/core/store/useAppSelector';
import { BasketService } from '@/modules/orders/basket/service';

import { openBasket } from '../openBasket';
import { AddToBasketContext } from './AddToBasket';

const { gray400, dodgerblue } = Theme.Colors.brand;

/** A button that opens the basket and shows the number of its items. */
export function BasketCountIcon({ color = gray400 }: { color?: string }) {
  const navigation = useNavigation();
  const itemCount = useAppSelector((state) => state.Pharmacy.basketCount);
  const { animationTargetRef } = useContext(AddToBasketContext);
  const isBasketStale = useAppSelector((state) => state.Pharmacy.isBasketOld);
  // The quantities of a stale basket can be wrong, so fetch the basket again.
  useRetry(isBasketStale, BasketService.getBasket);
  return (
    <Touchable
      aria-label={itemCount ? `Basket, ${itemCount}` : 'Basket'}
      onPress={() => openBasket(navigation)}
      style={styles.button}
    >
      <View ref={animationTargetRef} collapsable={false}>
        <Basket width={24} height={24} color={color} strokeWidth={1.6} />
      </View>
      {itemCount > 0 && (
        <View style={styles.badge}>
          <Text xClass={['Label2', 'white']} allowFontScaling={false}>
            {itemCount}
          </Text>
        </View>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { width: 24, height: 24 },
  badge: {
    position: 'absolute',
    top: -3,
    right: -6,
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: dodgerblue,
  },
});
