import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { NotificationBadge } from '@/components/widgets/NotificationBadge';

import type { AppointmentCategory, useAppointmentCategories } from './useAppointmentCategories';

const titles: Record<AppointmentCategory, (count: number) => string> = {
  action_required: (count) => `REQUIRED ACTION (${count})`,
  combined: () => 'Consultations',
  declined: () => 'Declined',
  ignored: () => 'Ignored',
  ODConsultationCategory: () => 'On-Demand',
};

const inset = 20;

export function CategoryButtons({ lists, subTypes, selected, select }: ReturnType<typeof useAppointmentCategories>) {
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  const places = useRef<{ [Type in AppointmentCategory]?: number }>({});

  const reveal = (subType: AppointmentCategory) => {
    if (subType === subTypes.at(-1)) row.current?.scrollToEnd();
    // The button before it keeps peeping in.
    else row.current?.scrollTo({ x: subType === subTypes[0] ? 0 : (places.current[subType] ?? 0) - 3 * inset });
  };
  const choose = (subType: AppointmentCategory) => {
    reveal(subType);
    select(subType);
  };
  const revealSelected = useEffectEvent(() => reveal(selected));
  useEffect(() => revealSelected(), [selected]);

  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.buttons}
    >
      {subTypes.map((subType) => {
        const isSelected = subType === selected;
        return (
          <Button
            key={subType}
            aria-pressed={isSelected}
            xClass={isSelected ? 'btn004SolidPurpleSelected' : 'btn004Unselected'}
            style={styles.button}
            title={titles[subType](lists[subType].length)}
            headChildren={
              subType === 'action_required' && (
                <NotificationBadge
                  count={1}
                  size="small"
                  noBorder
                  externalBadgeStyle={[styles.dot, isSelected && styles.whiteDot]}
                />
              )
            }
            onLayout={({ nativeEvent }) => {
              places.current[subType] = nativeEvent.layout.x;
              if (isSelected) reveal(subType);
            }}
            onPress={() => choose(subType)}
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
