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

import { preferredTimeKey } from '../answers';
import type { PreferredTimes } from '../types';

type Props = { clinic: Clinic; day: string | null; isMissing: boolean; times?: PreferredTimes; onPress: () => void };

/** The chosen day with the clinic's hours on it. */
export function DateSelection({ clinic, day, isMissing, times, onPress }: Props) {
  const time = day && times?.[preferredTimeKey(day, clinic.clinicid)]?.value;
  const subtitle = day && (
    <>
      {!!time && (
        <>
          <Text xClass="Body5">{withTimezoneNote(time.toLowerCase(), day)}</Text> (your preferred time){'\n'}
        </>
      )}
      {[toPhil(day, 'dddd'), ...getScheduleOfDay(clinic.schedule, day, ' - ')].join('\n')}
    </>
  );
  return (
    <View style={{ gap: 5, marginTop: 10 }}>
      <Text xClass="Label1">{Language.get('txt1189')}</Text>
      <ListSelection
        value={day}
        icon={<CalendarIcon width={28} height={28} fill={Theme.Colors.brand.dodgerblue} />}
        title={toPhil(day, 'MMMM DD, YYYY')}
        subtitle={subtitle}
        placeHolder={Language.get('txt1155')}
        valid={day ? !isPast(day) : !isMissing}
        onPress={onPress}
        actionTitle={Language.get('txt137')}
        actionOnPress={onPress}
      />
    </View>
  );
}
