import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { shifter } from '@/core/dates/days';
import { toInstant } from '@/core/dates/instants';
import { NO_HOURS } from '@/modules/directory/schedules/constants';
import { getClosingTime } from '@/modules/directory/schedules/openHours';
import type { ScheduleEntry } from '@/modules/queueTokens/types';
import { type DayId, getScheduleWeekday } from '@/modules/selectors/calendar/days';
import type { DateModifier } from '@/modules/selectors/date/types';
import { SchedulesList } from '@/modules/selectors/schedules/SchedulesList';
import { clockFormat, createTimeSlots } from '@/modules/selectors/time/createTimeSlots';
import { Language } from '@/texts/Language';

import { divider, type PreferredTime, PreferredTimeField } from './PreferredTimeField';

export type PreferredTimeParams = {
  selectedDate?: DayId;
  /** By weekday, 0 for Sunday. */
  allowedDaysObj: Record<number, unknown>;
  blockedDates?: Record<DayId, unknown>;
  /** The clinic. */
  data: { clinicid: string | number; schedule?: ScheduleEntry[]; virtual?: boolean; isProvider?: boolean };
  hasInviteData?: boolean;
  hasPreferredTime?: boolean;
  /** Its time is written as "14:30". */
  originalInviteData?: { preferredtime?: string | null } | null;
  /** The times chosen before, by `getPreferredTimeID`. */
  extraInfo?: object;
};

/** The times chosen here, by weekday: two days of one weekday share a choice. */
type State = { times?: Record<number, PreferredTime> };

export const getPreferredTimeID = (weekday: number, clinicid: string | number) =>
  `preferredTime_${weekday}_${clinicid}`;

/** The clinic's week under the calendar and, for an invitation that names a time, a time of the day. */
export const Modifier__BookingAppointment: DateModifier<PreferredTimeParams, State> = (host) => {
  const { data: clinic, allowedDaysObj, blockedDates, hasInviteData, hasPreferredTime, extraInfo } = host.params;
  const allowedDays = Object.keys(allowedDaysObj).map((weekday) => shifter(Number(weekday), 1));
  const schedules = clinic.schedule?.filter(({ dayofweek }) => allowedDays.includes(dayofweek)) ?? [];
  const asksTime = hasInviteData && hasPreferredTime;

  const idOf = (day: DayId) => getPreferredTimeID(getScheduleWeekday(day), clinic.clinicid);
  const optionsOf = (day: DayId) =>
    preferredTimeOptions(schedules, getScheduleWeekday(day), host.params.originalInviteData?.preferredtime);

  function timeOf(day: DayId): PreferredTime {
    const earlier = (extraInfo as Record<string, PreferredTime | undefined> | undefined)?.[idOf(day)];
    const time = host.state.times?.[getScheduleWeekday(day)] ?? earlier;
    // The schedule may have changed since, and an invitation's time comes without a place.
    const index = optionsOf(day).indexOf(time?.value ?? '');
    return { ...time, index: index < 0 ? undefined : index };
  }

  return {
    allowedDays,
    blockedDates: Object.keys(blockedDates ?? {}),
    noDaysText: NO_HOURS,
    initialDate: host.params.selectedDate ?? '',
    buttonTitle: Language.get('txt1161'),
    buttonCondition: (day) => !asksTime || Boolean(timeOf(day).value),
    getExtraInfo: (day) => (hasInviteData ? { [idOf(day)]: timeOf(day) } : undefined),
    endComponent: (day) => (
      <View style={styles.block}>
        {!!(day && asksTime) && (
          <PreferredTimeField
            options={optionsOf(day)}
            time={timeOf(day)}
            onChange={(time) => host.setState({ times: { ...host.state.times, [getScheduleWeekday(day)]: time } })}
          />
        )}
        {schedules.length > 0 && (
          <View style={styles.schedule}>
            <Text xClass={['Label1', 'gray400']}>{Language.get('txt1190')}</Text>
            <SchedulesList
              schedules={schedules}
              selectedDate={day}
              virtual={clinic.virtual}
              provider={clinic.isProvider}
            />
          </View>
        )}
      </View>
    ),
  };
};

/** The clinic's half hours on a weekday, after the invitation's own time where that is none of them. */
function preferredTimeOptions(schedules: ScheduleEntry[], weekday: number, invitedTime?: string | null): string[] {
  const halfHours = schedules
    .filter(({ dayofweek }) => dayofweek === weekday)
    .flatMap((hours) => createTimeSlots({ minTime: hours.starttime, maxTime: getClosingTime(hours) }))
    .map(({ text }) => text);
  const times = [...new Set(halfHours)];
  const invited = toInstant(`1970-01-01T${invitedTime?.padStart(5, '0')}`);
  const own = invited.format(clockFormat);
  return invited.isValid() && !times.includes(own) ? [own, divider, ...times] : times;
}

const styles = StyleSheet.create({
  block: { marginHorizontal: 20 },
  schedule: { gap: 10, marginTop: 40 },
});
