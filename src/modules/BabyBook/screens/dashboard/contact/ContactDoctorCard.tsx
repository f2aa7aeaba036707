import DoctorPicture from 'fluentui-emoji/icons/flat/woman-health-worker-medium.svg';
import { useEffect } from 'react';

import { useModalController } from '@/core/modalStack/contexts';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useMessages } from '@/modules/healthRecords/useMessages';

import type { WidgetProps } from '../../../widgets';
import { RowCard } from '../cards/parts';
import { doctorContactModal } from './DoctorContactModal';
import { UnreadPill } from './UnreadPill';

const colors = { background: '#FFF0DF', text: '#5C3208' };

export function ContactDoctorCard({ token, onWidgetRender }: WidgetProps & { token: string }) {
  const modals = useModalController();
  const { generateAnalyticsParams } = useBabyBookAnalytics();
  const { unreadMessagesCount } = useMessages(token);

  useEffect(() => {
    onWidgetRender?.('ContactDoctor', { unreadMessagesCount });
  }, [onWidgetRender, unreadMessagesCount]);

  function openContactModal() {
    babyBookEventLogger('contact_doctor_tap', generateAnalyticsParams());
    modals.push(doctorContactModal, { params: { token } });
  }

  return (
    <RowCard picture={DoctorPicture} title="Contact My Doctor" colors={colors} onPress={openContactModal}>
      <UnreadPill count={unreadMessagesCount} />
    </RowCard>
  );
}
