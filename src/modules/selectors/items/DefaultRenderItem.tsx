import { memo } from 'react';

import { Text } from '@/components/text/StyledText';

import { ChoiceCard } from './ChoiceCard';
import { fieldOf } from './search';
import type { RowProps } from './types';

export const DefaultRenderItem = memo(function DefaultRenderItem(props: RowProps<unknown>) {
  const { item, selected, onPress, __titleKey = 'title', __subtitleKey = 'subtitle' } = props;
  const title = typeof item === 'object' ? fieldOf(item, __titleKey) : item;
  const subtitle = fieldOf(item, __subtitleKey);
  return (
    <ChoiceCard selected={selected} onPress={() => onPress(item)} hasCheckMark={false}>
      <Text xClass="Title1">{String(title ?? '')}</Text>
      {!!subtitle && <Text xClass="Body1">{String(subtitle)}</Text>}
    </ChoiceCard>
  );
});
