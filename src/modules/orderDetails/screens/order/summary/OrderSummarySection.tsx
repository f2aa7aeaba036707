import { useNavigation } from '@react-navigation/native';
import Paperclip from '@tabler/icons/outline/paperclip.svg';
import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { formatPrice } from '@/core/money';
import { CloudFilesTypes } from '@/modules/files/kinds';
import type { OrderedItem, OrderPrescription, OrderRecord } from '@/modules/orders/schemas';
import { isAwaitingBill } from '@/modules/orders/status/stages';
import { useUploadRecord } from '@/modules/pharmacy/prescriptions/files';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { ScreenNames } from '@/modules/viewers/routeNames';

import { separatePrescriptionsAndAttachments } from '../../../documents';
import { Box, FoldingBox } from './Box';
import { DiscountIDComponent } from './DiscountIDComponent';
import { amountsOf, groupsOf } from './lines';

/** Of an order that the pharmacist hasn't priced, or never did, 0 only says that an amount isn't known. */
const zeroOf = (isEstimate: boolean, isPriced: boolean) => (isEstimate ? 'TBD' : formatPrice(isPriced && 0));
const moneyOf = (amount: number, zero: string) =>
  amount ? `${amount < 0 ? '- ' : ''}${formatPrice(Math.abs(amount))}` : zero;

/** What was ordered, at what price and with which discount IDs. */
export function OrderSummarySection({ order }: { order: OrderRecord }) {
  const [isOpen, setOpen] = useState(false);
  const files = separatePrescriptionsAndAttachments(order.version === 2 ? { ...order, files: [] } : order);
  const prescriptions = files.prescriptions.map((file) =>
    typeof file === 'string' ? { uploadid: file, token: order.token } : file,
  );
  const products = order.orderData ?? [];
  const amounts = amountsOf(order, prescriptions);
  const isEstimate = isAwaitingBill(order);
  const zero = zeroOf(isEstimate, amounts.isPriced);
  const totalLabel = isEstimate ? 'Estimated Total Amount' : 'Total Amount';

  return (
    <>
      <FoldingBox
        title="Order Details"
        summary={`${totalLabel} ${moneyOf(amounts.total, zero)}`}
        isOpen={isOpen}
        onToggle={() => setOpen(!isOpen)}
      >
        {prescriptions.map((prescription, place) => (
          <Fragment key={prescription.uploadid ?? place}>
            {place > 0 && <DashDivider />}
            <Prescription {...prescription} place={place} orderid={order.orderid} />
          </Fragment>
        ))}
        {products.length > 0 && (
          <>
            {prescriptions.length > 0 && <DashDivider />}
            <Text xClass="Body2">Health Products</Text>
            <Items items={products} />
          </>
        )}
      </FoldingBox>
      {isOpen && <PharmacySubtotal {...amounts} {...{ zero, totalLabel }} />}
      <DiscountIDComponent ids={files.ids} />
    </>
  );
}

function Prescription(props: OrderPrescription & { place: number; orderid?: string }) {
  const { uploadid, token, prescriptionname, partial, remarks, orderData = [], place, orderid } = props;
  // A whole file may have lines beside it. Once the pharmacist has read it, they tell all.
  const isWhole = partial === false && !remarks && !orderData.some(({ matchType }) => matchType);
  const navigation = useNavigation();
  const { doctor } = useDoctorAndPatient(token);
  const cached = useUploadRecord(uploadid);
  const doctorName = doctor?.displayname || doctor?.name;
  const file = { token: cached?.token || token, url: cached?.url, uploadid, orderid };
  const view = () =>
    navigation.navigate(
      ScreenNames.FileViewer,
      { ...file, cloudFileType: CloudFilesTypes.orderfile, titleHeader: 'Prescription' },
      { merge: true },
    );
  return (
    <>
      <Touchable role="link" onPress={view} style={styles.link}>
        <Paperclip aria-hidden width={18} height={18} color={Theme.Colors.brand.primary} />
        <Text xClass={['Hyperlink2', 'linkColor', 'flex']}>
          {prescriptionname || (doctorName ? `Prescription from ${doctorName}` : `Prescription #${place + 1}`)}
        </Text>
      </Touchable>
      {(isWhole || !orderData.length) && (
        <View style={styles.group}>
          <Text xClass={['Label2', 'gray600']}>Remarks</Text>
          <Text xClass="Body3">{remarks || 'All items listed will be promptly ordered.'}</Text>
        </View>
      )}
      <Items items={orderData} />
    </>
  );
}

const Items = ({ items }: { items: OrderedItem[] }) =>
  groupsOf(items).map(({ heading, lines }) => (
    <View key={heading} style={styles.group}>
      <Text xClass={['Label2', 'gray600']}>{heading}</Text>
      {lines.map(({ quantity, name, price, isStruck }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an order's lines have no ids
        <View key={place} style={styles.row}>
          <Text xClass={['Body5', isStruck && 'gray400']} style={styles.quantity}>
            {quantity}
          </Text>
          <Text xClass={['Body3', 'flex', isStruck && 'gray400']} style={isStruck && styles.struck}>
            {name}
          </Text>
          <Text xClass={['Body3', isStruck && 'gray400']}>{price}</Text>
        </View>
      ))}
    </View>
  ));

type SubtotalProps = ReturnType<typeof amountsOf> & { zero: string; totalLabel: string };

function PharmacySubtotal({ zero, totalLabel, ...amounts }: SubtotalProps) {
  const rows = { Subtotal: amounts.subtotal, 'Service Fees': amounts.serviceFees, Discount: amounts.discount };
  return (
    <Box>
      {Object.entries(rows).map(([label, amount]) => (
        <View key={label} style={styles.row}>
          <Text xClass={['Body1', 'flex']}>{label}</Text>
          <Text xClass="Body1">{moneyOf(amount, zero)}</Text>
        </View>
      ))}
      <DashDivider />
      <View style={styles.row}>
        <Text xClass={['Body2', 'flex']}>{totalLabel}</Text>
        <Text xClass="Body2">{moneyOf(amounts.total, zero)}</Text>
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 30 },
  group: { gap: 8 },
  row: { flexDirection: 'row', gap: 10 },
  quantity: { minWidth: 24 },
  struck: { textDecorationLine: 'line-through' },
});
