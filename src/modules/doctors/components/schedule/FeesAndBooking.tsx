/*
 * Shows a clinic's fee range next to a booking button. A press passes the clinic and the type of
 * consultation to the parent, which does the actual booking.
 */
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import { formatFeeRange } from '@/modules/directory/fees';
import type { Clinic } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import type { ConsultType } from '../../booking';

export type BookAction = (clinic: Clinic, consultType: ConsultType) => void;

type Props = {
  data: Clinic;
  /**
   * Decides the type of consultation to book. A clinic can offer both types, so `clinic.virtual`
   * alone can't tell: with `virtual` and `onsite` both set and this prop missing, the button books
   * a "clinicvisit".
   */
  isVirtual?: boolean;
  primaryAction?: BookAction;
  compact?: boolean;
  /**
   * This changes only the look. `primaryAction` is still called, so it must refuse the booking
   * itself.
   */
  preventBooking?: boolean;
  componentAnalyticsID: string;
};

export function FeesAndBooking(props: Props) {
  const { data: clinic, isVirtual, primaryAction: handleBookPress, compact, preventBooking } = props;
  const analyticsID = useAnalyticsScreenID(`_${props.componentAnalyticsID}_BookButton`);
  const offersConsultations = clinic.virtual || clinic.onsite;
  // This check has to follow the hook above, because hooks must run in the same order in each
  // render.
  if (!offersConsultations) return null;
  const feeRange = formatFeeRange(clinic);
  const buttonClass = compact ? 'btn003Primary' : 'btn004Blue';
  const consultType = isVirtual ? 'virtualconsult' : 'clinicvisit';
  // The view for the fees stays even when it's empty, because its `flex: 1` pushes the button to
  // the right.
  return (
    <View style={styles.row}>
      <View style={styles.fees}>{feeRange ? Language.get('txt922', { strings: [feeRange] }) : null}</View>
      <Button
        // The button only looks disabled, because pressing it shows why booking isn't possible.
        xClass={preventBooking ? [buttonClass, 'disabled'] : buttonClass}
        title={Language.get('txt940')}
        analyticsID={analyticsID}
        onPress={() => handleBookPress?.(clinic, consultType)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fees: { flex: 1 },
});
