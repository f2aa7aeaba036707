import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { text as parseText } from '@/core/schemas/schema';
import { Pharmacy35Hours } from '@/modules/orderDetails/components/Pharmacy35Hours';
import { isTessalinePharmacy, PartnerCodes } from '@/modules/orders/partners/constants';
import { useOperatingHours } from '@/modules/orders/partners/useOperatingHours';
import { Language } from '@/texts/Language';

import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { usePatientFirstName } from '../contexts';
import { Paragraph } from './parts';

/** The greeting that the app shows as the only message of an empty order chat. */
export function OrderDefaultText(props: BubbleProps) {
  const partnercode = parseText(props.currentMessage.partnercode);
  const isHomeVisit = partnercode === PartnerCodes.vxhomeservicelabs;
  const thanksForBooking = Language.get('txt815');
  const thanksForOrdering = 'Thanks for ordering! Please wait for a call from the representative.';
  const laboratoryGreeting = isHomeVisit ? thanksForBooking : thanksForOrdering;
  return (
    <DefaultBubble {...props}>
      {isTessalinePharmacy(partnercode) ? <OrderSentBubbleCustomView /> : <Paragraph>{laboratoryGreeting}</Paragraph>}
    </DefaultBubble>
  );
}

const openText =
  'we received your order inquiry! A pharmacist will be assigned to your order within 10 to 15 minutes...';
const weekendText =
  'we have received your inquiry. Our pharmacists will review your inquiry as soon as operations resume.';
const closedText = 'we received your inquiry! A pharmacist will be assigned to your order within an hour...';

function OrderSentBubbleCustomView() {
  const firstName = usePatientFirstName();
  const { isBetweenOperatingHours, isWeekend } = useOperatingHours();
  const isPharmacyOpen = isBetweenOperatingHours();
  const textWhileClosed = isWeekend ? weekendText : closedText;
  return (
    <>
      <Paragraph>
        Hi {firstName}, {isPharmacyOpen ? openText : textWhileClosed}
      </Paragraph>
      {isPharmacyOpen && (
        <ShadowPanel style={[styles.panel, styles.row]}>
          <View style={styles.greenDot} />
          <Text xClass={['Body3', 'bold']} style={styles.onlineText}>
            Our pharmacist is online!
          </Text>
        </ShadowPanel>
      )}
      <ShadowPanel style={styles.panel}>
        <Pharmacy35Hours type="compact" />
      </ShadowPanel>
    </>
  );
}

const onlineGreen = '#0BAB6B';

const styles = StyleSheet.create({
  panel: { gap: 8, marginTop: 5, padding: 10 },
  row: { flexDirection: 'row', alignItems: 'center' },
  greenDot: { width: 8, height: 8, borderRadius: 4, backgroundColor: onlineGreen },
  onlineText: { color: onlineGreen },
});
