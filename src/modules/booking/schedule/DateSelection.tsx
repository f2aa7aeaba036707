import { View } from 'react-native';

import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { ListSelection } from '@/components/inputs/ListSelection';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { toPhil, withTimezoneNote } from '@/core/dates/philippineTime';
import { getScheduleOfDay } from '@/modules/directory/schedules/clinicHours';
import type { Clinic } from '@/modules/queueTokens/types';
import { isPast } from '@/modules/selectors/calendar/days';
import { Language } from '@/texts/Language';

import { getPreferredTimeIDForDate } from '../formData';
import type { PreferredTimes } from '../types';

type Props = {
  clinic: Clinic;
  selectedDate: string | null;
  shouldMarkMissingDate: boolean;
  preferredTimes?: PreferredTimes;
  onPress: () => void;
};

/** Shows the selected date and the clinic's hours on that day. */
export function DateSelection({ clinic, selectedDate, shouldMarkMissingDate, preferredTimes, onPress }: Props) {
  const isDatePast = !!selectedDate && isPast(selectedDate);
  const isMarkedAsMissing = !selectedDate && shouldMarkMissingDate;
  return (
    <View style={{ gap: 5, marginTop: 10 }}>
      <Text xClass="Label1">{Language.get('txt1189')}</Text>
      <ListSelection
        value={selectedDate}
        icon={<CalendarIcon width={28} height={28} fill={Theme.Colors.brand.dodgerblue} />}
        title={toPhil(selectedDate, 'MMMM DD, YYYY')}
        subtitle={selectedDate && renderHours(clinic, selectedDate, preferredTimes)}
        placeHolder={Language.get('txt1155')}
        valid={!isDatePast && !isMarkedAsMissing}
        onPress={onPress}
        actionTitle={Language.get('txt137')}
        actionOnPress={onPress}
      />
    </View>
  );
}

/** Renders the content of a `Text`. */
function renderHours(clinic: Clinic, date: string, preferredTimes?: PreferredTimes) {
  // Example: "02:30 PM".
  const preferredTime = preferredTimes?.[getPreferredTimeIDForDate(date, clinic.clinicid)]?.value;
  const weekday = toPhil(date, 'dddd');
  // Example: ["9:00 AM - 12:00 PM"].
  const clinicHours = getScheduleOfDay(clinic.schedule, date, ' - ');
  return (
    <>
      {!!preferredTime && (
        <>
          <Text xClass="Body5">{withTimezoneNote(preferredTime.toLowerCase(), date)}</Text> (your preferred time){'\n'}
        </>
      )}
      {[weekday, ...clinicHours].join('\n')}
    </>
  );
}
