import { useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { shifter } from '@/core/dates/days';
import { toPhilMoment, withTimezoneNote } from '@/core/dates/philippineTime';
import type { ScheduleEntry } from '@/modules/queueTokens/types';

import { getGroupedSchedules, type ScheduleGroup } from './getGroupedSchedules';

type Props = {
  schedules?: ScheduleEntry[];
  /** Leaves out the hours for walk-ins. */
  onlyVirtual?: boolean;
  /** The block of this day comes first, and stands out. */
  selectedDate?: string;
  virtual?: boolean;
  provider?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

/** A clinic's week. */
export function SchedulesList({ schedules, onlyVirtual, selectedDate, virtual, provider, containerStyle }: Props) {
  const blocks = useMemo(() => getGroupedSchedules(schedules, onlyVirtual), [schedules, onlyVirtual]);
  const weekday = selectedDate ? shifter(toPhilMoment(selectedDate).day(), 1) : -1;
  const selected = blocks.find(({ dows }) => dows.includes(weekday));
  const ordered = selected ? [selected, ...blocks.filter((block) => block !== selected)] : blocks;
  if (!blocks.length) return null;
  return (
    <View style={[styles.list, containerStyle]}>
      {ordered.map((block) => (
        <ScheduleBlock key={block.days} block={block} selected={block === selected} hideLabel={virtual && !provider} />
      ))}
    </View>
  );
}

const remark = ['Body4', 'gray400'] as const;

function ScheduleBlock({
  block,
  selected,
  hideLabel,
}: {
  block: ScheduleGroup;
  selected: boolean;
  hideLabel?: boolean;
}) {
  const color = selected ? 'dodgerBlue' : 'darkText';
  return (
    <View>
      <Text xClass={['Body2', color]}>{block.days}</Text>
      {block.slots.map(({ time, info }, place) => (
        <View key={time} style={place ? styles.slot : styles.firstSlot}>
          {!!time && <Text xClass={['Body3', color]}>{withTimezoneNote(time)}</Text>}
          {info.map(({ scheduletype, label, notes }) =>
            (label && !hideLabel) || notes ? (
              <View key={scheduletype} style={styles.info}>
                {label && !hideLabel ? <Text xClass={remark}>{label}</Text> : null}
                {notes ? (
                  <Text selectable xClass={remark}>
                    {notes}
                  </Text>
                ) : null}
              </View>
            ) : null,
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 15 },
  firstSlot: { marginTop: 3 },
  slot: { marginTop: 10 },
  info: { marginTop: 5 },
});
