import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { feeRangeOf } from '@/modules/directory/fees';
import type { Clinic } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import { type BookAction, FeesAndBooking } from './FeesAndBooking';
import { ScheduleHeader } from './ScheduleHeader';

type Props = {
  data?: Clinic;
  /** The day and the hours. */
  subtitle?: string;
  fees?: string;
  /** A card of its own, with a button to book. */
  hasCard?: boolean;
  primaryAction?: BookAction;
  preventBooking?: boolean;
};

export function EarliestAvailableSchedule({ data: clinic, subtitle, fees, hasCard, ...booking }: Props) {
  if (!clinic) return null;
  const fee = !hasCard && (fees || feeRangeOf(clinic));
  const heading = (
    <View style={hasCard ? styles.wide : styles.close}>
      <Text xClass="Label2">{Language.get('txt925')}</Text>
      <ScheduleHeader
        forEarliestAvailability
        compact={!hasCard}
        title={clinic.name}
        virtual={clinic.virtual}
        image={clinic.image || clinic.clinicimage}
        subtitle={[!clinic.virtual && clinic.city, subtitle].filter(Boolean).join('\n')}
      >
        {fee ? <Text xClass="Body3">{Language.get('txt922__stringOnly', { strings: [fee] })}</Text> : null}
      </ScheduleHeader>
    </View>
  );
  if (!hasCard) return heading;
  return (
    <ShadowPanel style={styles.card}>
      {heading}
      <FeesAndBooking
        {...booking}
        componentAnalyticsID="EASCard"
        data={clinic}
        isVirtual={clinic.virtual}
        fees={fees}
      />
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  close: { gap: 10 },
  wide: { gap: 15 },
  card: { gap: 22, padding: 15, borderRadius: 10 },
});
