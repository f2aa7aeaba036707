import Bolt from '@tabler/icons/outline/bolt.svg';
import Share from '@tabler/icons/outline/share.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { CheckCircleIcon } from '@/components/icons/CheckCircleIcon';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { showError } from '@/core/snackbar/showMessage';
import { namesCombiner } from '@/core/text';
import type { OrderRecord } from '@/modules/orders/schemas';
import { shareMessage } from '@/platform/sharing/share';

import { ButtonRow } from '../../blocks/ButtonRow';
import { BranchInstructions, CodeBox, Field } from '../../coupons/endorsementCard';
import { useSaveScreenshot } from '../../coupons/useSaveScreenshot';
import { BookingButton } from './BookingButton';
import { generateShareText } from './texts';

const darkPurple = '#403D88';
const palePurple = '#EEEDFB';

const codeBoxHeader = (
  <>
    <Bolt aria-hidden width={20} height={20} color="white" />
    <Text xClass={['Body5', 'white']}>Ve-Vuvuziziz EXPRESS LANE</Text>
  </>
);

type Props = { orderData: OrderRecord; onMessage: () => void };

/** The confirmation that the patient shows at the branch. */
export function ConfirmedBooking({ orderData: order, onMessage }: Props) {
  const { viewRef, saveScreenshot, isSaving } = useSaveScreenshot({ extraSavingMs: 400 });
  const code = order.hpEndorsementId ?? '';
  const firstPatient = order.orderData?.[0] ?? {};
  const { firstname, middlename, lastname, birthdate, referringDoctors = [] } = firstPatient;
  const doctorNames = referringDoctors.map(({ doctorname = '', hpdoctorcode }) =>
    hpdoctorcode ? `${doctorname} (${hpdoctorcode})` : doctorname,
  );

  const shareBooking = () =>
    shareMessage(generateShareText(order, code)).catch((error) => {
      // Browsers report this error when the user closes the share dialog.
      const isCancelled = error?.name === 'AbortError';
      if (!isCancelled) showError('An unexpected error occurred when attempting to share your booking details');
    });

  return (
    <View style={styles.container}>
      <ShadowPanel>
        <View ref={viewRef} collapsable={false} style={styles.screenshot}>
          <View style={styles.card}>
            <View style={styles.header}>
              <CheckCircleIcon width={36} height={36} color="white" outline={darkPurple} fill={darkPurple} />
              <Text role="heading" xClass={['Title3', 'flex']} style={styles.purple}>
                Your Booking is Confirmed
              </Text>
              <View style={styles.shareArea}>
                {/* The saved picture doesn't contain this button. */}
                {!isSaving && (
                  <Touchable onPress={shareBooking} style={styles.shareButton}>
                    <Share aria-hidden width={18} height={18} color={darkPurple} />
                    <Text xClass="Label2" numberOfLines={1} allowFontScaling={false} style={styles.purple}>
                      Share
                    </Text>
                  </Touchable>
                )}
              </View>
            </View>
            <CodeBox color={darkPurple} header={codeBoxHeader} paymentStatus="PAID">
              <Text selectable={!!code} xClass={['Headline3', 'textCenter', !code && 'gray400']}>
                {code ? `ZR ${code}` : 'Generating...'}
              </Text>
            </CodeBox>
            <View style={styles.columns}>
              <Field label="Patient Name" value={namesCombiner([firstname, middlename, lastname])} />
              <View>
                <Field label="Date of Birth" value={toPhil(birthdate, dateFormatShortMonth)} />
              </View>
            </View>
            {doctorNames.length > 0 && <Field label="Requested by" value={doctorNames.join(', ')} />}
          </View>
          <BranchInstructions
            code={code}
            lastStaffSteps={['Enter the doctor name(s) from the lab request.', 'Process the tests.']}
          />
        </View>
      </ShadowPanel>
      <Button xClass={['btn004Blue', 'bookbutton']} title="Save screenshot" onPress={saveScreenshot} />
      <ButtonRow>
        <BookingButton name="Cancel" disabled />
        <BookingButton name="Message" onPress={onMessage} />
      </ButtonRow>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { gap: 15 },
  screenshot: { padding: 10, borderRadius: 10, backgroundColor: 'white' },
  card: { gap: 12, padding: 15, paddingTop: 10, borderRadius: 10, backgroundColor: palePurple },
  header: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  purple: { color: darkPurple },
  shareArea: { width: 40, height: 40 },
  shareButton: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  columns: { flexDirection: 'row', gap: 15 },
});
