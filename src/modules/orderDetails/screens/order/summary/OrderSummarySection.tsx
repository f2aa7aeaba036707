/*
 * Shows what an order contains and costs: prescriptions, health products, amounts and ID cards.
 * The files of the order are first separated and brought into one shape, then the amounts are
 * calculated from the order and its prescriptions. One text for zero amounts is chosen for the
 * whole section, so the collapsed header and the subtotal rows agree. Pressing a prescription
 * opens its file in the viewer.
 */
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
import { useStoredFile } from '@/modules/pharmacy/prescriptions/files';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { ScreenNames } from '@/modules/viewers/routeNames';

import { separatePrescriptionsAndAttachments } from '../../../documents';
import { Box, CollapsibleBox } from './Box';
import { DiscountIDComponent } from './DiscountIDComponent';
import { calculateAmounts, createGroupedLines } from './lines';

/** Until the pharmacist has sent the bill, 0 means that the amount is unknown. */
function getZeroText({ isEstimate, isBilled }: { isEstimate: boolean; isBilled: boolean }): string {
  // An awaited bill takes precedence and gives "TBD". Otherwise a billed 0 is a real price, while
  // undefined makes `formatPrice` return its placeholder, "₱--".
  if (isEstimate) return 'TBD';
  return formatPrice(isBilled ? 0 : undefined);
}

/**
 * The sign is placed before the currency, so -25 becomes "- ₱25.00" and not a price with a minus
 * inside. A 0 never reaches `formatPrice` here, since its meaning depends on the bill.
 */
function formatAmount(amount: number, zeroText: string): string {
  if (!amount) return zeroText;
  const sign = amount < 0 ? '- ' : '';
  return sign + formatPrice(Math.abs(amount));
}

export function OrderSummarySection({ order }: { order: OrderRecord }) {
  const [isBoxOpen, setIsBoxOpen] = useState(false);
  // Orders of version 2 have separate lists of prescriptions and ID cards, so ignore their old list `files`.
  const hasOutdatedFiles = order.version === 2;
  // The old list is emptied in a copy, because the order comes from the props and must not be
  // changed.
  const orderFiles = separatePrescriptionsAndAttachments(hasOutdatedFiles ? { ...order, files: [] } : order);
  // Some orders list prescriptions as bare upload ids. They are wrapped with the token of the
  // order, so that `calculateAmounts` and `Prescription` can rely on objects and the doctor can
  // still be looked up.
  const prescriptions = orderFiles.prescriptions.map((file) =>
    typeof file === 'string' ? { uploadid: file, token: order.token } : file,
  );
  const products = order.orderData ?? [];
  const amounts = calculateAmounts(order, prescriptions);
  const isEstimate = isAwaitingBill(order);
  // `isBilled` comes from the calculated amounts, so this has to follow `calculateAmounts`.
  const zeroText = getZeroText({ isEstimate, isBilled: amounts.isBilled });
  const totalLabel = isEstimate ? 'Estimated Total Amount' : 'Total Amount';

  // The subtotal has a box of its own but follows `isBoxOpen`, so it appears and disappears
  // together with the details. The divider above the health products is needed only if
  // prescriptions precede them.
  return (
    <>
      <CollapsibleBox
        title="Order Details"
        summary={`${totalLabel} ${formatAmount(amounts.total, zeroText)}`}
        isOpen={isBoxOpen}
        onToggle={() => setIsBoxOpen(!isBoxOpen)}
      >
        {prescriptions.map((prescription, index) => (
          <Fragment key={prescription.uploadid ?? index}>
            {index > 0 && <DashDivider />}
            <Prescription {...prescription} number={index + 1} orderid={order.orderid} />
          </Fragment>
        ))}
        {products.length > 0 && (
          <>
            {prescriptions.length > 0 && <DashDivider />}
            <Text xClass="Body2">Health Products</Text>
            <Items items={products} />
          </>
        )}
      </CollapsibleBox>
      {isBoxOpen && <PharmacySubtotal {...amounts} zeroText={zeroText} totalLabel={totalLabel} />}
      <DiscountIDComponent ids={orderFiles.ids} />
    </>
  );
}

/**
 * Renders the link to the file, the remarks if needed, and the medicines. The link uses the name
 * of the prescription, then the name of the doctor, and finally the number, such as "Prescription
 * #2".
 */
function Prescription(props: OrderPrescription & { number: number; orderid?: string }) {
  const { uploadid, token, prescriptionname, partial, remarks, orderData: items = [], number, orderid } = props;
  // The strict comparison matters: prescriptions made from bare upload ids have no `partial`, and
  // undefined must not count as a whole prescription.
  const isWholePrescription = partial === false && !remarks;
  // If the patient orders a whole prescription, its medicines are missing in `items` until the pharmacist adds them.
  const isPrescriptionRead = items.some(({ matchType }) => matchType);
  // One item with a `matchType` is enough to count the prescription as read. A whole prescription
  // with just an added cough syrup and no `matchType` is still unread, so the note about its
  // medicines stays.
  const hasUnlistedMedicines = isWholePrescription && !isPrescriptionRead;
  const navigation = useNavigation();
  const { doctor } = useDoctorAndPatient(token);
  const storedFile = useStoredFile(uploadid);
  // `||` also skips empty names, so the title never ends in "Prescription from" without a doctor.
  const doctorName = doctor?.displayname || doctor?.name;
  const defaultName = doctorName ? `Prescription from ${doctorName}` : `Prescription #${number}`;
  // The token of the stored file is preferred. Until that file is available, the token of the
  // prescription takes its place.
  const fileParams = { token: storedFile?.token || token, url: storedFile?.url, uploadid, orderid };
  const openFile = () =>
    navigation.navigate(
      ScreenNames.FileViewer,
      { ...fileParams, cloudFileType: CloudFilesTypes.orderfile, titleHeader: 'Prescription' },
      { merge: true },
    );
  // The remarks appear for an unread whole prescription or if there are no items. In the first
  // case `remarks` is empty by definition, so the standard sentence is shown. Without items, the
  // patient's own remarks come first.
  return (
    <>
      <Touchable role="link" onPress={openFile} style={styles.link}>
        <Paperclip aria-hidden width={18} height={18} color={Theme.Colors.brand.primary} />
        <Text xClass={['Hyperlink2', 'linkColor', 'flex']}>{prescriptionname || defaultName}</Text>
      </Touchable>
      {(hasUnlistedMedicines || !items.length) && (
        <View style={styles.group}>
          <Text xClass={['Label2', 'gray600']}>Remarks</Text>
          <Text xClass="Body3">{remarks || 'All items listed will be promptly ordered.'}</Text>
        </View>
      )}
      <Items items={items} />
    </>
  );
}

/**
 * The heading is also the React key, so `createGroupedLines` must not return two groups with the
 * same heading for one list. Crossed-out lines are grayed in all three columns, but only the name
 * is struck through.
 */
const Items = ({ items }: { items: OrderedItem[] }) =>
  createGroupedLines(items).map(({ heading, lines }) => (
    <View key={heading} style={styles.group}>
      <Text xClass={['Label2', 'gray600']}>{heading}</Text>
      {lines.map(({ quantity, name, price, isCrossedOut }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines have no ids
        <View key={index} style={styles.row}>
          <Text xClass={['Body5', isCrossedOut && 'gray400']} style={styles.quantity}>
            {quantity}
          </Text>
          <Text xClass={['Body3', 'flex', isCrossedOut && 'gray400']} style={isCrossedOut && styles.crossedOutText}>
            {name}
          </Text>
          <Text xClass={['Body3', isCrossedOut && 'gray400']}>{price}</Text>
        </View>
      ))}
    </View>
  ));

/**
 * Derived from the return type of `calculateAmounts`, so a change to its fields is checked here as
 * well.
 */
type SubtotalProps = ReturnType<typeof calculateAmounts> & { zeroText: string; totalLabel: string };

function PharmacySubtotal({ zeroText, totalLabel, ...amounts }: SubtotalProps) {
  // The rows appear in the order of these keys. The discount arrives as a negative number, so
  // `formatAmount` gives it a minus sign, and amounts of 0 show the shared zero text.
  const amountsByLabel = {
    Subtotal: amounts.subtotal,
    'Service Fees': amounts.serviceFees,
    Discount: amounts.discount,
  };
  return (
    <Box>
      {Object.entries(amountsByLabel).map(([label, amount]) => (
        <View key={label} style={styles.row}>
          <Text xClass={['Body1', 'flex']}>{label}</Text>
          <Text xClass="Body1">{formatAmount(amount, zeroText)}</Text>
        </View>
      ))}
      <DashDivider />
      <View style={styles.row}>
        <Text xClass={['Body2', 'flex']}>{totalLabel}</Text>
        <Text xClass="Body2">{formatAmount(amounts.total, zeroText)}</Text>
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 30 },
  group: { gap: 8 },
  row: { flexDirection: 'row', gap: 10 },
  quantity: { minWidth: 24 },
  crossedOutText: { textDecorationLine: 'line-through' },
});
