import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { type LayoutRectangle, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Theme } from '@/components/theme/Theme';
import { useTimeout } from '@/core/hooks/timers';
import { DisplayedAgeGroups } from '@/modules/healthRecords/milestones/ageGroups';

import { AGE_BEYOND_MAX, type TabID } from './useChecklist';

const grownUp = { id: AGE_BEYOND_MAX, label: '>5 Years' } as const;
const firstCentringDelay = 500;

type Props = { selected?: TabID; isBeyondMaxRange: boolean; onSelect: (id: TabID) => void };

export function AgeTabs({ selected, isBeyondMaxRange, onSelect }: Props) {
  const { width } = useWindowDimensions();
  const strip = useRef<ComponentRef<typeof ScrollView>>(null);
  const places = useRef(new Map<TabID | undefined, LayoutRectangle>()).current;

  const centre = useEffectEvent((id = selected) => {
    const place = places.get(id);
    if (place) strip.current?.scrollTo({ x: Math.max(0, place.x + (place.width - width) / 2), animated: true });
  });
  useEffect(() => centre(selected), [selected]);
  useTimeout(firstCentringDelay, () => centre());

  return (
    <View role="tablist">
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.strip}
        contentContainerStyle={styles.tabs}
      >
        {[...DisplayedAgeGroups, ...(isBeyondMaxRange ? [grownUp] : [])].map(({ id, label }) => (
          <View key={id} onLayout={({ nativeEvent }) => places.set(id, nativeEvent.layout)}>
            <Button
              role="tab"
              aria-selected={id === selected}
              xClass={id === selected ? 'btn004SolidPurpleSelected' : 'btn004Unselected'}
              title={label}
              onPress={() => onSelect(id)}
            />
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0, borderBottomWidth: 1, borderColor: Theme.Colors.brand.gray100 },
  tabs: { gap: 8, paddingVertical: 12, paddingHorizontal: 20 },
});
