import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import { formatFeeRange } from '@/modules/directory/fees';
import type { Clinic } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import type { ConsultType } from '../../booking';

export type BookAction = (clinic: Clinic, type: ConsultType) => void;

type Props = {
  data: Clinic;
  isVirtual?: boolean;
  primaryAction?: BookAction;
  compact?: boolean;
  /** Changes only the look: the caller tells why. */
  preventBooking?: boolean;
  componentAnalyticsID: string;
};

export function FeesAndBooking(props: Props) {
  const { data: clinic, isVirtual, primaryAction, compact, preventBooking } = props;
  const analyticsID = useAnalyticsScreenID(`_${props.componentAnalyticsID}_BookButton`);
  if (!clinic.virtual && !clinic.onsite) return null;
  const fees = formatFeeRange(clinic);
  const look = compact ? 'btn003Primary' : 'btn004Blue';
  return (
    <View style={styles.row}>
      <View style={styles.fee}>{fees ? Language.get('txt922', { strings: [fees] }) : null}</View>
      <Button
        xClass={preventBooking ? [look, 'disabled'] : look}
        title={Language.get('txt940')}
        analyticsID={analyticsID}
        onPress={() => primaryAction?.(clinic, isVirtual ? 'virtualconsult' : 'clinicvisit')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fee: { flex: 1 },
});
