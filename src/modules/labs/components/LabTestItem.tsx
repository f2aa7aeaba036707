import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { formatMoney } from '@/core/money';
import type { LabCatalogItem } from '@/modules/orders/labs/schemas';
import { ChoiceCard } from '@/modules/selectors/items/ChoiceCard';
import type { RowProps } from '@/modules/selectors/items/types';

export const LabTestItem = memo(function LabTestItem({ item, selected, onPress }: RowProps<LabCatalogItem>) {
  const { title, description, price } = item;
  const disabled = item.available === false;
  const [strong, weak] = disabled ? (['gray200', 'gray200'] as const) : (['black', 'gray400'] as const);
  return (
    <ChoiceCard role="checkbox" selected={selected} disabled={disabled} onPress={() => onPress(item)}>
      <Text xClass={['Title1', strong]}>{title}</Text>
      {!!description && <Text xClass={['Body3', weak]}>{description}</Text>}
      <View style={styles.price}>
        <Text xClass={['Label1', weak]}>Price</Text>
        <Text xClass={['Body1', price ? strong : 'carrotOrange']}>
          {price ? formatMoney(price) : 'To be determined'}
        </Text>
      </View>
      {disabled && <Text xClass={['Body1', 'gray200']}>COMING SOON</Text>}
    </ChoiceCard>
  );
});

const styles = StyleSheet.create({ price: { flexDirection: 'row', alignItems: 'baseline', gap: 10, paddingTop: 5 } });
