/*
 * Shows the clinic where a doctor is available first, together with the time. There are two
 * layouts: compact texts to embed in another card, or a separate card with fees and a booking
 * button. Both use the same header element, and the separate card delegates fees and booking to
 * `FeesAndBooking`.
 */
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { formatEarliestSchedule } from '@/modules/directory/doctorTexts';
import { formatFeeRange } from '@/modules/directory/fees';
import type { EarliestClinicSchedule } from '@/modules/directory/types';
import { Language } from '@/texts/Language';

import { type BookAction, FeesAndBooking } from './FeesAndBooking';
import { ScheduleHeader } from './ScheduleHeader';

type Props = {
  /**
   * Without a schedule, the component renders nothing.
   */
  data?: EarliestClinicSchedule;
  isProvider?: boolean;
  /** Whether to show the schedule in a separate card with a booking button. */
  hasCard?: boolean;
  primaryAction?: BookAction;
  /**
   * This prop and `primaryAction` reach `FeesAndBooking` through `bookingProps`, so they have no
   * effect without `hasCard`.
   */
  preventBooking?: boolean;
};

export function EarliestAvailableSchedule({
  data: earliestSchedule,
  isProvider,
  hasCard: isOnSeparateCard,
  ...bookingProps
}: Props) {
  const today = usePhilippineDay();
  const timeText = formatEarliestSchedule(earliestSchedule, today, isProvider);
  // The formatter can also return no text for an existing schedule. In that case a header without
  // a time would be useless, so nothing is shown.
  if (!earliestSchedule || !timeText) return null;

  const { clinic } = earliestSchedule;
  // For a virtual clinic this is `false`, and `filter(Boolean)` below drops it. The subtitle is
  // then just the time, without an empty first line. A clinic in Cebu gets "Cebu" on the first
  // line and the time on the second.
  const cityText = !clinic.virtual && clinic.city;
  // If the schedule is on a separate card, `FeesAndBooking` shows the fees.
  const feeRange = !isOnSeparateCard && formatFeeRange(clinic);
  const clinicAndTime = (
    <View style={isOnSeparateCard ? styles.cardTexts : styles.compactTexts}>
      <Text xClass="Label2">{Language.get('txt925')}</Text>
      <ScheduleHeader
        forEarliestAvailability
        compact={!isOnSeparateCard}
        title={clinic.name}
        virtual={clinic.virtual}
        image={clinic.image || clinic.clinicimage}
        subtitle={[cityText, timeText].filter(Boolean).join('\n')}
      >
        {feeRange ? <Text xClass="Body3">{Language.get('txt922__stringOnly', { strings: [feeRange] })}</Text> : null}
      </ScheduleHeader>
    </View>
  );
  if (!isOnSeparateCard) return clinicAndTime;
  return (
    <ShadowPanel style={styles.card}>
      {clinicAndTime}
      <FeesAndBooking {...bookingProps} componentAnalyticsID="EASCard" data={clinic} isVirtual={clinic.virtual} />
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  compactTexts: { gap: 10 },
  cardTexts: { gap: 15 },
  card: { gap: 22, padding: 15, borderRadius: 10 },
});
