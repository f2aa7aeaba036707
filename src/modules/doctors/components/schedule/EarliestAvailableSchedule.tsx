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
  data?: EarliestClinicSchedule;
  isProvider?: boolean;
  /** A card of its own, with a button to book. */
  hasCard?: boolean;
  primaryAction?: BookAction;
  preventBooking?: boolean;
};

export function EarliestAvailableSchedule({ data, isProvider, hasCard, ...booking }: Props) {
  const time = formatEarliestSchedule(data, usePhilippineDay(), isProvider);
  if (!data || !time) return null;
  const { clinic } = data;
  const fee = !hasCard && formatFeeRange(clinic);
  const heading = (
    <View style={hasCard ? styles.wide : styles.close}>
      <Text xClass="Label2">{Language.get('txt925')}</Text>
      <ScheduleHeader
        forEarliestAvailability
        compact={!hasCard}
        title={clinic.name}
        virtual={clinic.virtual}
        image={clinic.image || clinic.clinicimage}
        subtitle={[!clinic.virtual && clinic.city, time].filter(Boolean).join('\n')}
      >
        {fee ? <Text xClass="Body3">{Language.get('txt922__stringOnly', { strings: [fee] })}</Text> : null}
      </ScheduleHeader>
    </View>
  );
  if (!hasCard) return heading;
  return (
    <ShadowPanel style={styles.card}>
      {heading}
      <FeesAndBooking {...booking} componentAnalyticsID="EASCard" data={clinic} isVirtual={clinic.virtual} />
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  close: { gap: 10 },
  wide: { gap: 15 },
  card: { gap: 22, padding: 15, borderRadius: 10 },
});
