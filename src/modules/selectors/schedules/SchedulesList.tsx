import { useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { toPhilMoment, withTimezoneNote } from '@/core/dates/philippineTime';
import { adjustDateDayToBookingDay as toScheduleWeekday } from '@/core/dates/weekdays';
import type { ScheduleEntry } from '@/modules/queueTokens/types';

import { getGroupedSchedules, type ScheduleGroup } from './getGroupedSchedules';

type Props = {
  schedules?: ScheduleEntry[];
  /** Hides opening hours that are only for walk-ins. */
  onlyVirtual?: boolean;
  /** The opening hours for this date are highlighted and shown first. */
  selectedDate?: string;
  /** Whether the clinic is virtual. Then the labels "(By Appointments only)" and "(Walk-Ins only)" are hidden. */
  virtual?: boolean;
  /**
   * Whether the clinic belongs to an organization, such as a laboratory, instead of a doctor. Then the labels are shown
   * even if the clinic is virtual.
   */
  provider?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

/** The weekly schedule of a clinic. Weekdays with the same opening hours are shown as one group. */
export function SchedulesList({
  schedules,
  onlyVirtual,
  selectedDate,
  virtual: isVirtualClinic,
  provider: isOrganizationClinic,
  containerStyle,
}: Props) {
  const groups = useMemo(() => getGroupedSchedules(schedules, onlyVirtual), [schedules, onlyVirtual]);
  if (!groups.length) return null;

  const selectedGroup = selectedDate ? findGroupOfDate(groups, selectedDate) : undefined;
  const otherGroups = groups.filter((group) => group !== selectedGroup);
  const sortedGroups = selectedGroup ? [selectedGroup, ...otherGroups] : groups;
  return (
    <View style={[styles.list, containerStyle]}>
      {sortedGroups.map((group) => (
        <WeekdayGroup
          key={group.days}
          group={group}
          isSelected={group === selectedGroup}
          areLabelsHidden={isVirtualClinic && !isOrganizationClinic}
        />
      ))}
    </View>
  );
}

function findGroupOfDate(groups: ScheduleGroup[], date: string): ScheduleGroup | undefined {
  const weekday = toScheduleWeekday(toPhilMoment(date).day());
  return groups.find(({ dows: weekdays }) => weekdays.includes(weekday));
}

type WeekdayGroupProps = { group: ScheduleGroup; isSelected: boolean; areLabelsHidden?: boolean };

const remarkClasses = ['Body4', 'gray400'] as const;

function WeekdayGroup({ group, isSelected, areLabelsHidden }: WeekdayGroupProps) {
  const textColor = isSelected ? 'dodgerBlue' : 'darkText';
  return (
    <View>
      <Text xClass={['Body2', textColor]}>{group.days}</Text>
      {group.slots.map(({ time, info: remarks }, slotIndex) => (
        <View key={time} style={slotIndex === 0 ? styles.firstSlot : styles.slot}>
          {!!time && <Text xClass={['Body3', textColor]}>{withTimezoneNote(time)}</Text>}
          {remarks.map(({ scheduletype, label, notes }) => (
            <Remarks key={scheduletype} label={areLabelsHidden ? '' : label} notes={notes} />
          ))}
        </View>
      ))}
    </View>
  );
}

function Remarks({ label, notes }: { label: string; notes: string }) {
  if (!label && !notes) return null;
  return (
    <View style={styles.remarks}>
      {!!label && <Text xClass={remarkClasses}>{label}</Text>}
      {!!notes && (
        <Text selectable xClass={remarkClasses}>
          {notes}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 15 },
  firstSlot: { marginTop: 3 },
  slot: { marginTop: 10 },
  remarks: { marginTop: 5 },
});
