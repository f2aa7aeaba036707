import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { NotificationBadge } from '@/components/widgets/NotificationBadge';

import type { AppointmentCategory, useAppointmentCategories } from './useAppointmentCategories';

const titleCreators: Record<AppointmentCategory, (count: number) => string> = {
  action_required: (count) => `REQUIRED ACTION (${count})`,
  combined: () => 'Consultations',
  declined: () => 'Declined',
  ignored: () => 'Ignored',
  ODConsultationCategory: () => 'On-Demand',
};

const inset = 20;
/** When the row scrolls to a button, this much of the previous button stays visible. */
const previousButtonVisibleWidth = 60;

type Props = ReturnType<typeof useAppointmentCategories>;

export function CategoryButtons({ lists, categories, selectedCategory, selectCategory }: Props) {
  const rowRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const buttonPositionsRef = useRef<{ [Category in AppointmentCategory]?: number }>({});

  const scrollToButton = (category: AppointmentCategory) => {
    const isLast = category === categories.at(-1);
    if (isLast) {
      rowRef.current?.scrollToEnd();
      return;
    }
    const isFirst = category === categories[0];
    const buttonPosition = buttonPositionsRef.current[category] ?? 0;
    rowRef.current?.scrollTo({ x: isFirst ? 0 : buttonPosition - previousButtonVisibleWidth });
  };
  const handlePress = (category: AppointmentCategory) => {
    scrollToButton(category);
    selectCategory(category);
  };
  const scrollToSelectedButton = useEffectEvent(() => scrollToButton(selectedCategory));
  useEffect(() => scrollToSelectedButton(), [selectedCategory]);

  return (
    <ScrollView
      ref={rowRef}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.buttons}
    >
      {categories.map((category) => {
        const isSelected = category === selectedCategory;
        return (
          <Button
            key={category}
            aria-pressed={isSelected}
            xClass={isSelected ? 'btn004SolidPurpleSelected' : 'btn004Unselected'}
            style={styles.button}
            title={titleCreators[category](lists[category].length)}
            headChildren={
              category === 'action_required' && (
                <NotificationBadge
                  count={1}
                  size="small"
                  noBorder
                  externalBadgeStyle={[styles.dot, isSelected && styles.whiteDot]}
                />
              )
            }
            onLayout={({ nativeEvent }) => {
              buttonPositionsRef.current[category] = nativeEvent.layout.x;
              // The position of the selected button is only known after its layout.
              if (isSelected) scrollToButton(category);
            }}
            onPress={() => handlePress(category)}
          />
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { height: 66, flexGrow: 0, flexShrink: 0 },
  buttons: { alignItems: 'center', gap: 16, paddingTop: 8, paddingHorizontal: inset },
  button: {
    flexDirection: 'row',
    gap: 8,
    flexGrow: 0,
    flexShrink: 0,
    flexBasis: 'auto',
    width: 'auto',
    paddingHorizontal: 16,
  },
  dot: { position: 'relative', top: 0, right: 0 },
  whiteDot: { backgroundColor: 'white' },
});
