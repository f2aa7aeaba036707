/*
 * Shows a horizontal row of age group tabs and keeps the selected one near the middle of the
 * window. Each tab records its position when it is laid out, and a change of the selection scrolls
 * to the recorded position. The selection itself belongs to the parent, which gets the pressed id
 * through `onSelect`.
 */
import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { type LayoutRectangle, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Theme } from '@/components/theme/Theme';
import { useTimeout } from '@/core/hooks/timers';
import { DisplayedAgeGroups } from '@/modules/healthRecords/milestones/ageGroups';

import { AGE_BEYOND_MAX, type TabID } from './useChecklist';

/**
 * Added after the regular age groups only for a child beyond the maximum range.
 */
const beyondMaxTab = { id: AGE_BEYOND_MAX, label: '>5 Years' } as const;
const firstScrollDelayMs = 500;

type Props = { selectedTab?: TabID; isBeyondMaxRange: boolean; onSelect: (id: TabID) => void };

export function AgeTabs({ selectedTab, isBeyondMaxRange, onSelect }: Props) {
  const { width: windowWidth } = useWindowDimensions();
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  // Kept in a ref because positions are needed only for scrolling, so recording one doesn't have
  // to render the tabs again.
  const tabLayouts = useRef(new Map<TabID | undefined, LayoutRectangle>()).current;
  const tabs = isBeyondMaxRange ? [...DisplayedAgeGroups, beyondMaxTab] : DisplayedAgeGroups;

  // As an effect event it reads the current window width, yet a change of the width alone doesn't
  // scroll the tabs.
  const centerTab = useEffectEvent((tabId?: TabID) => {
    const tabLayout = tabLayouts.get(tabId);
    // True before the first layout, and also while no tab is selected, since no position is
    // recorded under undefined.
    if (!tabLayout) return;
    // For a tab at x 400 with a width of 100 in a window of 360, this gives 400 + (100 - 360) / 2
    // = 270, which puts the tab's middle at 180, half the window. A first tab at x 20 gives -110,
    // which is raised to 0 below.
    const centeredX = tabLayout.x + (tabLayout.width - windowWidth) / 2;
    scrollViewRef.current?.scrollTo({ x: Math.max(0, centeredX), animated: true });
  });
  useEffect(() => centerTab(selectedTab), [selectedTab]);
  // When the screen opens, the tabs have no layout yet and can't be scrolled, so call `centerTab` again after a delay.
  useTimeout(firstScrollDelayMs, () => centerTab(selectedTab));

  return (
    <View role="tablist">
      <ScrollView
        ref={scrollViewRef}
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.tabBar}
        contentContainerStyle={styles.tabs}
      >
        {tabs.map(({ id, label }) => {
          const isSelected = id === selectedTab;
          return (
            <View key={id} onLayout={({ nativeEvent }) => tabLayouts.set(id, nativeEvent.layout)}>
              <Button
                role="tab"
                aria-selected={isSelected}
                xClass={isSelected ? 'btn004SolidPurpleSelected' : 'btn004Unselected'}
                title={label}
                onPress={() => onSelect(id)}
              />
            </View>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  tabBar: { flexGrow: 0, flexShrink: 0, borderBottomWidth: 1, borderColor: Theme.Colors.brand.gray100 },
  tabs: { gap: 8, paddingVertical: 12, paddingHorizontal: 20 },
});
