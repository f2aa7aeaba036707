import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Note } from '@/components/widgets/notes/Note';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import type { ModifierScreen } from '@/core/modifiers/types';
import { HomeServiceTimeSlots } from '@/modules/orders/constants';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { type CalendarDate, getToday } from '@/modules/selectors/calendar/days';
import type { DateMembers, DatePickerSettingsFactory } from '@/modules/selectors/date/types';
import { createTimeSlots } from '@/modules/selectors/time/createTimeSlots';
import { RenderItem__TimeBlocks, type TimeBlock } from '@/modules/selectors/time/TimeBlocks';
import { Language } from '@/texts/Language';

import { getTimeBlocksFromHPSchedule } from '../branchHours';

/** The selected time of day. The calendar screen returns this time together with the selected date. */
export type TimeBlockResult = { timeBlock?: TimeBlock };

/** `extraInfo` contains the previously selected time. */
export type TimeBlockParams = { extraInfo?: TimeBlockResult };

export type ExpressTimeParams = TimeBlockParams & {
  /** The weekdays on which the branch is open. 0 is Monday. */
  allowedDays?: number[] | null;
  /** The opening hours of the branch by weekday. */
  schedule?: BranchRecord['schedule'];
};

const MINUTES_PER_HOUR = 60;

const homeVisitBlocks = Object.values(HomeServiceTimeSlots).map(({ timeslotid, timeslotdesc }) => ({
  id: timeslotid,
  description: timeslotdesc,
}));

/**
 * The settings of the date picker for lab tests at the patient's home. The patient selects a date and a time block,
 * such as "6AM - 8AM".
 */
export const Modifier__HomeService: DatePickerSettingsFactory<TimeBlockParams, TimeBlockResult> = (screen) =>
  createTimeBlockSettings(screen, {
    getTimeBlocks: () => homeVisitBlocks,
    note: <Note textString={Language.get('txt797')} />,
  });

/**
 * The settings of the date picker for an express booking at a branch of the laboratory. Each hour at which the branch
 * is open is a time block that the patient can select.
 */
export const Modifier__HPExpress: DatePickerSettingsFactory<ExpressTimeParams, TimeBlockResult> = (screen) => {
  const getTimeBlocks = (day: CalendarDate) => {
    const { minTime, maxTime } = getTimeBlocksFromHPSchedule(screen.params.schedule, day);
    const hourlySlots = createTimeSlots({ minTime, maxTime, interval: MINUTES_PER_HOUR });
    return hourlySlots.map(({ value, text }) => ({ id: value, description: text }));
  };
  // `allowedDays` is null if the opening hours of the branch are unknown.
  const allowedDays = screen.params.allowedDays ?? undefined;
  return { ...createTimeBlockSettings(screen, { getTimeBlocks }), allowedDays };
};

type TimeBlockOptions = {
  getTimeBlocks: (day: CalendarDate) => TimeBlock[];
  note?: ReactNode;
};

/**
 * Returns the settings of a date picker in which the patient also selects a time block, below the calendar. The first
 * possible date is tomorrow.
 */
function createTimeBlockSettings(
  screen: ModifierScreen<TimeBlockParams, TimeBlockResult>,
  { getTimeBlocks, note }: TimeBlockOptions,
): DateMembers<TimeBlockResult> & { defaultData: TimeBlockResult } {
  /** Returns the selected time block if it is also available on the given day. */
  const findSelectedBlock = (day: CalendarDate) =>
    getTimeBlocks(day).find(({ id }) => id === screen.state.timeBlock?.id);
  return {
    defaultData: { timeBlock: screen.params.extraInfo?.timeBlock },
    blockedDates: [getToday()],
    changeDateExtraData: (day) => ({ timeBlock: findSelectedBlock(day) }),
    buttonCondition: (day) => Boolean(findSelectedBlock(day)),
    getExtraInfo: (day) => ({ timeBlock: findSelectedBlock(day) }),
    endComponent: (day) =>
      !!day && (
        <View style={styles.timeBlocks}>
          <RenderItem__TimeBlocks
            heading={withTimezoneNote('Preferred Time', day)}
            blocks={getTimeBlocks(day)}
            value={findSelectedBlock(day)}
            onChange={(timeBlock) => screen.setState({ timeBlock })}
          />
          {!!note && <View style={styles.note}>{note}</View>}
        </View>
      ),
  };
}

const styles = StyleSheet.create({ timeBlocks: { marginTop: 30 }, note: { marginTop: 20 } });
