import { memo } from 'react';

import { Text } from '@/components/text/StyledText';

import { ChoiceCard } from './ChoiceCard';
import { getField } from './search';
import type { RowProps } from './types';

/** A row of the item selector. `item` is a text, or an object with a title and a subtitle. */
export const DefaultRenderItem = memo(function DefaultRenderItem(props: RowProps<unknown>) {
  const { item, selected, onPress, __titleKey = 'title', __subtitleKey = 'subtitle' } = props;
  const title = typeof item === 'object' ? getField(item, __titleKey) : item;
  const subtitle = getField(item, __subtitleKey);
  return (
    <ChoiceCard selected={selected} onPress={() => onPress(item)} hasCheckMark={false}>
      <Text xClass="Title1">{String(title ?? '')}</Text>
      {!!subtitle && <Text xClass="Body1">{String(subtitle)}</Text>}
    </ChoiceCard>
  );
});
