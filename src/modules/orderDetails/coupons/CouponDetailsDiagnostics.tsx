/*
 * Lays out a laboratory coupon: the offer, a box with the code, the patient's details and the
 * steps for the staff at the branch. It keeps no state and has no save button. Instead, the caller
 * can pass a `viewRef` to reach the view that holds the whole coupon.
 */
import Discount from '@tabler/icons/outline/discount.svg';
import Ticket from '@tabler/icons/outline/ticket.svg';
import type { ComponentRef, Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { namesCombiner } from '@/core/text';
import type { OrderRecord } from '@/modules/orders/schemas';

import type { CouponTexts } from './CouponDetails';
import { BranchInstructions, CodeBox, Field } from './endorsementCard';

/**
 * Shared by the discount icon, the title of the offer and the code box, so that they keep
 * matching.
 */
const coral = '#BF3A2A';
const paleCoral = '#FFF0EC';

type Props = CouponTexts & {
  orderData: OrderRecord;
  viewRef?: Ref<ComponentRef<typeof View>>;
};

/**
 * Depends on no props, so one element is created when the module loads and is reused by each
 * render.
 */
const codeBoxHeader = (
  <>
    <Ticket aria-hidden width={20} height={20} color="white" />
    <Text xClass={['Body5', 'white']}>Ve-Vuvuziziz 5% OFF CODE</Text>
  </>
);

/** The partner laboratory's coupon for a visit without an appointment. */
export function CouponDetailsDiagnostics({ orderData, orderIDText, birthdayText, doctorName, viewRef }: Props) {
  // The endorsement code itself is never displayed. It only decides what the box shows:
  // `orderIDText` if there is an endorsement, or a dash if there is none.
  const { hpEndorsementId: endorsementCode, firstname, middlename, lastname } = orderData;
  // The birthday and the doctor are checked separately, so one can appear without the other. As
  // the caller's ref needs a native view, `collapsable={false}` must stay on the wrapper.
  return (
    <ShadowPanel>
      <View ref={viewRef} collapsable={false} style={styles.screenshot}>
        <View style={styles.coupon}>
          <View style={styles.offer}>
            <Discount aria-hidden width={40} height={40} strokeWidth={1.5} color={coral} />
            <View style={styles.offerTexts}>
              <Text xClass="Body2" style={{ color: coral }}>
                5% Off Imaging and Blood Tests
              </Text>
              <Text xClass={['Label1', 'gray600']}>Available nationwide except Cebu</Text>
            </View>
          </View>
          <CodeBox color={coral} header={codeBoxHeader} paymentStatus="FOR PAYMENT">
            <Text selectable xClass={['Headline3', 'textCenter']}>
              {endorsementCode ? orderIDText : '-'}
            </Text>
          </CodeBox>
          <Field label="Patient Name" value={namesCombiner([firstname, middlename, lastname])} />
          {!!birthdayText && <Field label="Date of Birth" value={birthdayText} />}
          {!!doctorName && <Field label="Requested by" value={doctorName} />}
        </View>
        <BranchInstructions
          code={orderIDText}
          lastStaffSteps={['Enter the doctor name from the lab request.', 'Collect payment for processing.']}
        />
      </View>
    </ShadowPanel>
  );
}

/**
 * `flex: 1` gives the offer's texts the width that remains beside the icon, so long lines wrap
 * instead of running out of the row.
 */
const styles = StyleSheet.create({
  screenshot: { padding: 10, borderRadius: 10, backgroundColor: 'white' },
  coupon: { gap: 12, padding: 15, borderRadius: 10, backgroundColor: paleCoral },
  offer: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  offerTexts: { flex: 1, gap: 2 },
});
