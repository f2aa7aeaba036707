/*
 * Renders one test of the lab catalogue as a checkbox card with its title, description and price.
 * The card holds no selection state: a press hands the whole test to `onPress`, and the list
 * passes `selected` back.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { formatMoney } from '@/core/money';
import type { LabCatalogItem } from '@/modules/orders/labs/schemas';
import { ChoiceCard } from '@/modules/selectors/items/ChoiceCard';
import type { RowProps } from '@/modules/selectors/items/types';

/**
 * `memo` skips rendering while the props are identical, which only helps if the list passes a
 * stable `onPress`.
 */
export const LabTestItem = memo(function LabTestItem({ item: test, selected, onPress }: RowProps<LabCatalogItem>) {
  const { title, description, price } = test;
  // Only an explicit `false` disables the card. A test without `available` can be selected.
  const isDisabled = test.available === false;
  const mainColor = isDisabled ? 'gray200' : 'black';
  const detailColor = isDisabled ? 'gray200' : 'gray400';
  // A price of 0 is treated like a missing price and reads "To be determined".
  return (
    <ChoiceCard role="checkbox" selected={selected} disabled={isDisabled} onPress={() => onPress(test)}>
      <Text xClass={['Title1', mainColor]}>{title}</Text>
      {!!description && <Text xClass={['Body3', detailColor]}>{description}</Text>}
      <View style={styles.price}>
        <Text xClass={['Label1', detailColor]}>Price</Text>
        <Text xClass={['Body1', price ? mainColor : 'carrotOrange']}>
          {price ? formatMoney(price) : 'To be determined'}
        </Text>
      </View>
      {isDisabled && <Text xClass={['Body1', 'gray200']}>COMING SOON</Text>}
    </ChoiceCard>
  );
});

const styles = StyleSheet.create({ price: { flexDirection: 'row', alignItems: 'baseline', gap: 10, paddingTop: 5 } });
