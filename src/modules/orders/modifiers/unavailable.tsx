import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { toPhil } from '@/core/dates/philippineTime';
import type { AlertModifier } from '@/modules/modals/simpleAlert/types';

import { getDaysUntil } from '../partners/hours';

export const Surge: AlertModifier<'Orders__UnavailableSurge'> = () => ({
  defaultData: {
    title: "Sorry, we're currently not accepting new orders due to the surge in demand and stock unavailability.",
  },
});

/** Lists the days from today on which the partner accepts no orders. */
export const BlockedDates: AlertModifier<'Orders__UnavailableBlockedDates'> = ({ params }) => {
  const upcomingDays = (params.blockedDates ?? []).flatMap((date) => {
    const isUpcoming = typeof date === 'string' && date && getDaysUntil(date) >= 0;
    return isUpcoming ? toPhil(date, 'MMMM D, YYYY (dddd)') : [];
  });
  const subtitleComponent = upcomingDays.length > 0 && (
    <View style={{ marginTop: 10 }}>
      <Text xClass="Paragraph1" style={{ marginBottom: 7 }}>
        We're unavailable on the following dates:
      </Text>
      {[...new Set(upcomingDays)].map((day) => (
        <Text key={day}>{`\t - ${day} `}</Text>
      ))}
    </View>
  );
  return { defaultData: { title: "Sorry, we're currently unavailable right now.", subtitleComponent } };
};
