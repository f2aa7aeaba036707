import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { Text } from '@/components/text/StyledText';
import { useModalController } from '@/core/modalStack/contexts';
import { refundFAQModal } from '@/modules/payments/components/ModalRefundFAQ';

import { useActiveCalls } from '../selectors';
import type { Consultation } from '../types';
import { APPOINTMENT_STATUS, colorOf, type DisplayStatus, displayStatusOf, iconGroupOf } from './displayStatus';
import { getSubtitleBookingStatus, getTitleBookingStatus, isRefunded } from './headerTexts';
import { StatusIcon } from './StatusIcon';

type Props = {
  data: Consultation;
  /** The booking fee with the service charge. */
  fees?: number;
  containerStyle?: StyleProp<ViewStyle>;
};

/** Heads a consultation's screen: how it stands, and what the patient is to do. */
export function BookingStatusText({ data, fees, containerStyle }: Props) {
  const hasOngoingCall = Boolean(useActiveCalls(data.token, data.status));
  const status = displayStatusOf({ ...data, hasOngoingCall });
  // Of a visit that was moved, its reminder's card tells; of its payment nobody else.
  const isMoved = status === APPOINTMENT_STATUS.RESCHEDULED;
  const title = isMoved ? undefined : getTitleBookingStatus(data, status, hasOngoingCall);
  const subtitle = isMoved && !isRefunded(data, fees) ? undefined : getSubtitleBookingStatus(data, fees);
  if (!title && !subtitle) return null;

  return (
    <View style={[styles.header, containerStyle]}>
      <HeaderIcon status={status} />
      {typeof title === 'string' ? (
        <Text role="heading" xClass={['Title1', 'textCenter']} style={{ color: colorOf(status) }}>
          {title}
        </Text>
      ) : (
        title
      )}
      {isRefunded(data, fees) ? (
        <RefundText subtitle={subtitle} />
      ) : typeof subtitle === 'string' ? (
        <Text selectable xClass={['Body1', 'textCenter']}>
          {subtitle}
        </Text>
      ) : (
        subtitle
      )}
    </View>
  );
}

function HeaderIcon({ status }: { status?: DisplayStatus }) {
  const group = iconGroupOf(status);
  if (group === 'ended') return <CrossCircleIcon width={36} height={36} radius={15} color={colorOf(status)} />;
  const waits = !group || group === 'healthForm' || status === APPOINTMENT_STATUS.MULTIPLE_ACTIONS_NEEDED;
  return <StatusIcon drawing={waits ? 'pending' : group} color={colorOf(status)} size={36} />;
}

function RefundText({ subtitle }: { subtitle: ReactNode }) {
  const modals = useModalController();
  return <Touchable onPress={() => modals.push(refundFAQModal)}>{subtitle}</Touchable>;
}

const styles = StyleSheet.create({ header: { alignItems: 'center', gap: 6 } });
