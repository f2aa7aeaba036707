import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Note } from '@/components/widgets/notes/Note';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import type { ModifierHost } from '@/core/modifiers/types';
import { HomeServiceTimeSlots } from '@/modules/orders/constants';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { type DayId, getTodayId } from '@/modules/selectors/calendar/days';
import type { DateMembers, DateModifier } from '@/modules/selectors/date/types';
import { createTimeSlots } from '@/modules/selectors/time/createTimeSlots';
import { RenderItem__TimeBlocks, type TimeBlock } from '@/modules/selectors/time/TimeBlocks';
import { Language } from '@/texts/Language';

import { getTimeBlocksFromHPSchedule } from '../branchHours';

/** What the date picker answers beside the day. */
export type TimeBlockChoice = { timeBlock?: TimeBlock };

export type TimeBlockParams = { extraInfo?: TimeBlockChoice };

export type ExpressTimeParams = TimeBlockParams & {
  /** Weekdays, 0 for Monday. */
  allowedDays?: number[] | null;
  schedule?: BranchRecord['schedule'];
};

const fixedBlocks = Object.values(HomeServiceTimeSlots).map(({ timeslotid, timeslotdesc }) => ({
  id: timeslotid,
  description: timeslotdesc,
}));

export const Modifier__HomeService: DateModifier<TimeBlockParams, TimeBlockChoice> = (host) =>
  withBlocks(host, () => fixedBlocks, <Note textString={Language.get('txt797')} />);

/** The hours of the chosen branch, one by one. */
export const Modifier__HPExpress: DateModifier<ExpressTimeParams, TimeBlockChoice> = (host) => {
  const blocksOf = (day: DayId) =>
    createTimeSlots({ ...getTimeBlocksFromHPSchedule(host.params.schedule, day), interval: 60 }).map(
      ({ value, text }) => ({
        id: value,
        description: text,
      }),
    );
  return { ...withBlocks(host, blocksOf), allowedDays: host.params.allowedDays ?? undefined };
};

/** A day from tomorrow on, with one of its blocks. */
function withBlocks(
  host: ModifierHost<TimeBlockParams, TimeBlockChoice>,
  blocksOf: (day: DayId) => TimeBlock[],
  note?: ReactNode,
): DateMembers<TimeBlockChoice> & { defaultData: TimeBlockChoice } {
  const chosenOn = (day: DayId) => blocksOf(day).find(({ id }) => id === host.state.timeBlock?.id);
  return {
    defaultData: { timeBlock: host.params.extraInfo?.timeBlock },
    blockedDates: [getTodayId()],
    changeDateExtraData: (day) => ({ timeBlock: chosenOn(day) }),
    buttonCondition: (day) => Boolean(chosenOn(day)),
    getExtraInfo: (day) => ({ timeBlock: chosenOn(day) }),
    endComponent: (day) =>
      !!day && (
        <View style={styles.blocks}>
          <RenderItem__TimeBlocks
            heading={withTimezoneNote('Preferred Time', day)}
            blocks={blocksOf(day)}
            value={chosenOn(day)}
            onChange={(timeBlock) => host.setState({ timeBlock })}
          />
          {!!note && <View style={styles.note}>{note}</View>}
        </View>
      ),
  };
}

const styles = StyleSheet.create({ blocks: { marginTop: 30 }, note: { marginTop: 20 } });
