import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import type { Clinic } from '@/modules/queueTokens/types';
import { SchedulesList } from '@/modules/selectors/schedules/SchedulesList';
import { Language } from '@/texts/Language';

import { type BookAction, FeesAndBooking } from '../../../components/schedule/FeesAndBooking';
import { ScheduleHeader } from '../../../components/schedule/ScheduleHeader';

type Props = { data: Clinic; hmos?: string[]; primaryAction: BookAction; preventBooking: boolean };

/** One clinic with its week, its health cards and its fee. */
export function ClinicSchedule({ data: clinic, hmos, ...booking }: Props) {
  const { name, address, image, virtual, schedule } = clinic;
  return (
    <ShadowPanel role="group" aria-label={name} style={styles.card}>
      <ScheduleHeader title={name} subtitle={address} image={image} virtual={virtual} />
      <SchedulesList schedules={schedule} virtual={virtual} />
      <HealthCardArea hmos={hmos} />
      <FeesAndBooking {...booking} data={clinic} isVirtual={virtual} componentAnalyticsID="ClinicCard" />
    </ShadowPanel>
  );
}

const previewLimit = 3;

function HealthCardArea({ hmos = [] }: { hmos?: string[] }) {
  const [areAllShown, setAllShown] = useState(false);
  if (!hmos.length) return null;
  const others = hmos.length - previewLimit;
  const isCut = others > 0 && !areAllShown;
  return (
    <View style={styles.cards}>
      <Text xClass="Body2">{Language.get('txt939')}</Text>
      <Text xClass="Body3">
        {isCut ? `${hmos.slice(0, previewLimit).join(', ')} & ${others} other...` : hmos.join(', ')}
      </Text>
      {others > 0 && (
        <Touchable hitSlop={12} onPress={() => setAllShown(!areAllShown)}>
          <Text xClass={['Hyperlink6', 'dodgerBlue']}>{isCut ? Language.get('txt941') : 'See less health cards'}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 20, padding: 15, borderRadius: 10 },
  cards: { alignItems: 'flex-start', gap: 5 },
});
