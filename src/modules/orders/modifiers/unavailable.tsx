/*
 * Supplies the alerts for times when no orders are accepted: one with a fixed title, and one that
 * also lists blocked dates. Those dates are filtered, formatted and freed of duplicates before
 * they are shown.
 */
import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { toPhil } from '@/core/dates/philippineTime';
import type { AlertSettingsFactory } from '@/modules/modals/simpleAlert/types';

import { getDaysUntil } from '../partners/hours';

export const Surge: AlertSettingsFactory<'Orders__UnavailableSurge'> = () => ({
  defaultData: {
    title: "Sorry, we're currently not accepting new orders due to the surge in demand and stock unavailability.",
  },
});

/** `dates` are unchecked route params, so skip invalid dates. */
function formatUpcomingDays(dates: readonly unknown[]): string[] {
  const dateTexts = dates.filter((date) => typeof date === 'string');
  // Today stays in the list, because its difference is 0. An invalid date gives NaN, and `NaN >=
  // 0` is false, so it drops out.
  const upcomingDates = dateTexts.filter((date) => date !== '' && getDaysUntil(date) >= 0);
  const upcomingDays = upcomingDates.map((date) => toPhil(date, 'MMMM D, YYYY (dddd)'));
  // Two times on the same Philippine day give the same text. Removing duplicates also keeps the
  // `key` of each row unique.
  return [...new Set(upcomingDays)];
}

/** Lists the upcoming days on which the partner accepts no orders. */
export const createBlockedDatesAlert: AlertSettingsFactory<'Orders__UnavailableBlockedDates'> = ({ params }) => {
  const blockedDays = formatUpcomingDays(params.blockedDates ?? []);
  // With no upcoming day, this is `false` instead of a heading above an empty list.
  const subtitleComponent = blockedDays.length > 0 && (
    <View style={{ marginTop: 10 }}>
      <Text xClass="Paragraph1" style={{ marginBottom: 7 }}>
        We're unavailable on the following dates:
      </Text>
      {blockedDays.map((day) => (
        <Text key={day}>{`\t - ${day} `}</Text>
      ))}
    </View>
  );
  return { defaultData: { title: "Sorry, we're currently unavailable right now.", subtitleComponent } };
};
