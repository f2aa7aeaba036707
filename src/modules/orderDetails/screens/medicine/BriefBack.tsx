import { type ReactNode, useContext } from 'react';
import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { formatMoney } from '@/core/money';
import { defaultPharmacies, statusCodes } from '@/modules/orders/constants';
import { getEffectiveStatus, isInStage } from '@/modules/orders/status/stages';
import { VavadaRazirAvaziBanner } from '@/modules/programs/components/VavadaRazirAvaziBanner';
import { Language, type PlainTextID } from '@/texts/Language';

import { DeliveryDetails } from '../../components/DeliveryDetails';
import { OrderFiles } from '../../components/OrderFiles';
import { OrderIds } from '../../components/OrderIds';
import { getPictureUploadIDs, separatePrescriptionsAndAttachments } from '../../documents';
import { ScrollVisibilityContext } from '../../frame/OrderDetailsLayout';
import type { OrderParams } from '../../useOrderDetails';

export const Divider = () => <DashDivider color="#808080" />;

type Props = {
  order: OrderParams;
  /** Whether to check for coupons again even after a recent check. */
  forceCheck?: boolean;
};

/** The price, the files, the items and the address of an order. */
export function BriefBack({ order, forceCheck }: Props) {
  const scrollVisibility = useContext(ScrollVisibilityContext);
  const { orderid, coupons, amount, status = 0, remarks, orderData = [] } = order;
  const { prescriptions, ids, attachments } = separatePrescriptionsAndAttachments(order);
  // In some older orders, the attachments are the pictures of the ID cards with which the patient gets a discount.
  const idPictures = ids.length ? getPictureUploadIDs(ids) : attachments;
  const isCancelledOrWaiting = status < 0 || isInStage(order, 'waiting');
  const isUnpriced = order.partnercode === defaultPharmacies.VX_PHARMACY && isCancelledOrWaiting;
  // Items from a basket have a brand name instead of a name, and no remarks.
  const itemLines = orderData.map((item) => [item.name || item.brandname, item.remarks].filter(Boolean).join(' - '));
  const itemsText = itemLines.join('\n');
  return (
    <>
      <Divider />
      <VavadaRazirAvaziBanner forceCheck={forceCheck} prescriptions={prescriptions} {...scrollVisibility} />
      {!!amount && !isUnpriced && (
        <Section headingID="txt147">
          {getEffectiveStatus(order) === statusCodes.CONFIRMED
            ? Language.get('txt167', { numbers: [formatMoney(amount, '')] })
            : formatMoney(amount)}
        </Section>
      )}
      {prescriptions.length > 0 && (
        <OrderFiles
          orderid={orderid}
          coupons={coupons}
          title={Language.get('txt125')}
          files={prescriptions}
          selectedToken={order.token || order.selectedToken}
        />
      )}
      {!!remarks && <Section headingID="txt204">{remarks}</Section>}
      {!!itemsText && <Section headingID="txt204">{itemsText}</Section>}
      {idPictures.length > 0 && <OrderIds files={idPictures} />}
      <DeliveryDetails {...order} />
    </>
  );
}

const Section = ({ headingID, children }: { headingID: PlainTextID; children: ReactNode }) => (
  <View style={{ gap: 10 }}>
    <Headings heading={Language.get(headingID)} />
    <Text xClass="Body1">{children}</Text>
  </View>
);
