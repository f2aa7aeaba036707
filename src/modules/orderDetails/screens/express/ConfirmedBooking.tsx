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
import { BranchInstructions, CodeBox, Field } from '../../coupons/endorsement';
import { useSavePicture } from '../../coupons/useSavePicture';
import { Action } from './Action';
import { generateShareText } from './texts';

const darkPurple = '#403D88';
const palePurple = '#EEEDFB';

const band = (
  <>
    <Bolt aria-hidden width={20} height={20} color="white" />
    <Text xClass={['Body5', 'white']}>Ve-Vuvuziziz EXPRESS LANE</Text>
  </>
);

/** The card that the patient shows at the branch, to be shared or kept as a picture. */
export function ConfirmedBooking({ orderData, onMessage }: { orderData: OrderRecord; onMessage: () => void }) {
  const { frame, saveScreenshot, isSaving } = useSavePicture({ linger: 400 });
  const code = orderData.hpEndorsementId ?? '';
  const { firstname, middlename, lastname, birthdate, referringDoctors = [] } = orderData.orderData?.[0] ?? {};
  const doctors = referringDoctors.map(({ doctorname = '', hpdoctorcode }) =>
    hpdoctorcode ? `${doctorname} (${hpdoctorcode})` : doctorname,
  );

  const onShare = () =>
    shareMessage(generateShareText(orderData, code)).catch((failure) => {
      // How a browser tells that its sheet was closed.
      if (failure?.name === 'AbortError') return;
      const message = 'An unexpected error occurred when attempting to share your booking details';
      showError(message);
    });

  return (
    <View style={styles.all}>
      <ShadowPanel>
        <View ref={frame} collapsable={false} style={styles.frame}>
          <View style={styles.card}>
            <View style={styles.header}>
              <CheckCircleIcon width={36} height={36} color="white" outline={darkPurple} fill={darkPurple} />
              <Text role="heading" xClass={['Title3', 'flex']} style={styles.purple}>
                Your Booking is Confirmed
              </Text>
              <View style={styles.tail}>
                {!isSaving && (
                  <Touchable onPress={onShare} style={styles.share}>
                    <Share aria-hidden width={18} height={18} color={darkPurple} />
                    <Text xClass="Label2" numberOfLines={1} allowFontScaling={false} style={styles.purple}>
                      Share
                    </Text>
                  </Touchable>
                )}
              </View>
            </View>
            <CodeBox color={darkPurple} band={band} pill="PAID">
              <Text selectable={!!code} xClass={['Headline3', 'textCenter', !code && 'gray400']}>
                {code ? `ZR ${code}` : 'Generating...'}
              </Text>
            </CodeBox>
            <View style={styles.pair}>
              <Field label="Patient Name" value={namesCombiner([firstname, middlename, lastname])} />
              <View>
                <Field label="Date of Birth" value={toPhil(birthdate, dateFormatShortMonth)} />
              </View>
            </View>
            {doctors.length > 0 && <Field label="Requested by" value={doctors.join(', ')} />}
          </View>
          <BranchInstructions
            code={code}
            lastSteps={['Enter the doctor name(s) from the lab request.', 'Process the tests.']}
          />
        </View>
      </ShadowPanel>
      <Button xClass={['btn004Blue', 'bookbutton']} title="Save screenshot" onPress={saveScreenshot} />
      <ButtonRow>
        <Action name="Cancel" disabled />
        <Action name="Message" onPress={onMessage} />
      </ButtonRow>
    </View>
  );
}

const styles = StyleSheet.create({
  all: { gap: 15 },
  frame: { padding: 10, borderRadius: 10, backgroundColor: 'white' },
  card: { gap: 12, padding: 15, paddingTop: 10, borderRadius: 10, backgroundColor: palePurple },
  header: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  purple: { color: darkPurple },
  tail: { width: 40, height: 40 },
  share: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  pair: { flexDirection: 'row', gap: 15 },
});
