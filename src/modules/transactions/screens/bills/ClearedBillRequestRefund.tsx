import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Avatar } from '@/components/widgets/avatars/Avatar';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { namesCombiner } from '@/core/text';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import { formatBillAmount, formatBillDate, type ListedBill } from './billList';

type Params = { bill: ListedBill };

/** Shows a paid bill, with a button that opens the refund form. */
function ClearedBillRequestRefund({ modal: { params, options, close } }: ModalContentProps<Params>) {
  const { width } = useWindowDimensions();
  const { billDate, paymentDate, doctorData, patientData } = params.bill;
  const doctor = userMaker(doctorData);
  const patientName = namesCombiner([patientData.firstname, patientData.middlename, patientData.lastname]);
  const requestRefund = () => {
    close();
    options.onRefundPressed();
  };

  return (
    <View style={[styles.card, { width: 0.9 * width }]}>
      <View style={styles.header}>
        <Text role="heading" xClass={['Body3', 'bold', 'white']}>
          CLEARED
        </Text>
        <Text xClass={['Headline3', 'white']} style={styles.amount}>
          {formatBillAmount(params.bill)}
        </Text>
      </View>
      <View style={styles.body}>
        <View style={styles.row}>
          <Detail label="Charged for" value={formatBillDate(billDate)} />
          {!!paymentDate && <Detail label="Paid on" value={formatBillDate(paymentDate)} />}
        </View>
        <View style={styles.doctorAndPatient}>
          <Detail label="Provider" value={doctor.name}>
            <DoctorAvatar size="normal" avatar_url={doctor.avatar} gender={doctor.gender} />
          </Detail>
          <Detail label="Patient" value={patientName}>
            <Avatar size={36} avatarUser={{ name: patientName }} />
          </Detail>
        </View>
        <Button xClass="btn004Unselected" title="REQUEST REFUND" style={styles.button} onPress={requestRefund} />
      </View>
    </View>
  );
}

const Detail = ({ label, value, children }: { label: string; value?: string; children?: ReactNode }) => (
  <View style={styles.detail}>
    <Text xClass={['Body3', 'gray400']}>{label}</Text>
    <View style={styles.row}>
      {children}
      <Text xClass={['Body1', 'flexShrink']}>{value}</Text>
    </View>
  </View>
);

export const clearedBillModal: ModalSettings<Params> = {
  name: 'ClearedBillRequestRefund',
  component: ClearedBillRequestRefund,
};

const headerGreen = '#0B8552';

const styles = StyleSheet.create({
  card: { minHeight: 100, borderRadius: 10, overflow: 'hidden', backgroundColor: 'white' },
  header: { alignItems: 'center', gap: 4, padding: 20, backgroundColor: headerGreen },
  amount: { textShadowColor: 'rgba(0, 0, 0, 0.2)', textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 2 },
  body: { gap: 20, padding: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  detail: { flexGrow: 1, flexShrink: 1, gap: 6 },
  doctorAndPatient: { gap: 14, padding: 14, borderWidth: 1, borderRadius: 10, borderColor: Theme.Colors.brand.gray100 },
  button: { alignSelf: 'center' },
});
