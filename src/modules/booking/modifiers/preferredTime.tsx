import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { toInstant } from '@/core/dates/instants';
import { adjustDateDayToBookingDay } from '@/core/dates/weekdays';
import { NO_HOURS } from '@/modules/directory/schedules/constants';
import { getClosingTime } from '@/modules/directory/schedules/openingHours';
import type { ScheduleEntry } from '@/modules/queueTokens/types';
import { type CalendarDate, getScheduleWeekday } from '@/modules/selectors/calendar/days';
import type { DatePickerSettingsFactory } from '@/modules/selectors/date/types';
import { SchedulesList } from '@/modules/selectors/schedules/SchedulesList';
import { clockFormat, createTimeSlots } from '@/modules/selectors/time/createTimeSlots';
import { Language } from '@/texts/Language';

import { optionsDivider, type PreferredTime, PreferredTimeField } from './PreferredTimeField';

/** The route params of the date picker when the booking form opens it. */
export type PreferredTimeParams = {
  selectedDate?: CalendarDate;
  /** The weekdays on which the clinic can be booked. The keys are numbers, 0 for Sunday. */
  allowedDaysObj: Record<number, unknown>;
  blockedDates?: Record<CalendarDate, unknown>;
  data: { clinicid: string | number; schedule?: ScheduleEntry[]; virtual?: boolean; isProvider?: boolean };
  /** Whether the patient books with an invitation. The result then also contains the preferred time, if any. */
  hasInviteData?: boolean;
  /** Whether the invitation contains a preferred time. The patient then has to select a time too. */
  hasPreferredTime?: boolean;
  /** `preferredtime` has the format "14:30". */
  originalInviteData?: { preferredtime?: string | null } | null;
  /** The previously selected times. The keys come from `getPreferredTimeID`. */
  extraInfo?: object;
};

/** The times that the patient has selected in the date picker, by weekday. */
type State = { selectedTimes?: Record<number, PreferredTime> };

/** `weekday` is 0 for Monday. */
export const getPreferredTimeID = (weekday: number, clinicid: string | number) =>
  `preferredTime_${weekday}_${clinicid}`;

/** Adapts the date picker to the booking form. */
export const Modifier__BookingAppointment: DatePickerSettingsFactory<PreferredTimeParams, State> = (screen) => {
  const { data: clinic, allowedDaysObj, blockedDates, hasInviteData, hasPreferredTime } = screen.params;
  const allowedWeekdays = Object.keys(allowedDaysObj).map((weekday) => adjustDateDayToBookingDay(Number(weekday)));
  const schedules = clinic.schedule?.filter(({ dayofweek }) => allowedWeekdays.includes(dayofweek)) ?? [];
  const needsPreferredTime = hasInviteData && hasPreferredTime;
  const previousTimes = (screen.params.extraInfo ?? {}) as Record<string, PreferredTime | undefined>;
  const timeInInvite = screen.params.originalInviteData?.preferredtime;

  const getTimeID = (date: CalendarDate) => getPreferredTimeID(getScheduleWeekday(date), clinic.clinicid);
  const getTimeOptions = (date: CalendarDate) => createTimeOptions(schedules, getScheduleWeekday(date), timeInInvite);

  function getPreferredTime(date: CalendarDate): PreferredTime {
    const selectedTime = screen.state.selectedTimes?.[getScheduleWeekday(date)];
    const time = selectedTime ?? previousTimes[getTimeID(date)];
    // Don't use the saved index, because it can be missing or outdated.
    const index = getTimeOptions(date).indexOf(time?.value ?? '');
    return { ...time, index: index < 0 ? undefined : index };
  }

  function savePreferredTime(date: CalendarDate, time: PreferredTime) {
    screen.setState({ selectedTimes: { ...screen.state.selectedTimes, [getScheduleWeekday(date)]: time } });
  }

  return {
    allowedDays: allowedWeekdays,
    blockedDates: Object.keys(blockedDates ?? {}),
    noDaysText: NO_HOURS,
    initialDate: screen.params.selectedDate ?? '',
    buttonTitle: Language.get('txt1161'),
    buttonCondition: (date) => !needsPreferredTime || Boolean(getPreferredTime(date).value),
    getExtraInfo: (date) => (hasInviteData ? { [getTimeID(date)]: getPreferredTime(date) } : undefined),
    endComponent: (date) => (
      <View style={styles.content}>
        {!!(date && needsPreferredTime) && (
          <PreferredTimeField
            options={getTimeOptions(date)}
            time={getPreferredTime(date)}
            onChange={(time) => savePreferredTime(date, time)}
          />
        )}
        {schedules.length > 0 && (
          <View style={styles.schedule}>
            <Text xClass={['Label1', 'gray400']}>{Language.get('txt1190')}</Text>
            <SchedulesList
              schedules={schedules}
              selectedDate={date}
              virtual={clinic.virtual}
              provider={clinic.isProvider}
            />
          </View>
        )}
      </View>
    ),
  };
};

/**
 * Lists the clinic's opening hours on a weekday in steps of 30 minutes. If the list doesn't contain the time from the
 * invitation, the list starts with this time and a divider.
 */
function createTimeOptions(schedules: ScheduleEntry[], weekday: number, timeInInvite?: string | null): string[] {
  const timeSlots = schedules
    .filter(({ dayofweek }) => dayofweek === weekday)
    .flatMap((entry) => createTimeSlots({ minTime: entry.starttime, maxTime: getClosingTime(entry) }));
  const clinicTimes = [...new Set(timeSlots.map(({ text }) => text))];
  if (timeInInvite == null) return clinicTimes;
  // `toInstant` needs a date, so add any date. A time such as "9:30" also needs a leading zero.
  const preferredTime = toInstant(`1970-01-01T${timeInInvite.padStart(5, '0')}`);
  if (!preferredTime.isValid()) return clinicTimes;
  const preferredOption = preferredTime.format(clockFormat);
  if (clinicTimes.includes(preferredOption)) return clinicTimes;
  return [preferredOption, optionsDivider, ...clinicTimes];
}

const styles = StyleSheet.create({
  content: { marginHorizontal: 20 },
  schedule: { gap: 10, marginTop: 40 },
});
