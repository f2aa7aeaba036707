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
import { separatePrescriptionsAndAttachments, uploadIDsOf } from '../../documents';
import { FrameSight } from '../../frame/OrderFrame';
import type { KnownOrder } from '../../useOrderDetails';

export const Divider = () => <DashDivider color="#808080" />;

/** What was ordered, and where it goes. */
export function BriefBack({ order, forceCheck }: { order: KnownOrder; forceCheck?: boolean }) {
  const sight = useContext(FrameSight);
  const { orderid, coupons, amount, status = 0, remarks, orderData = [] } = order;
  const { prescriptions, ids, attachments } = separatePrescriptionsAndAttachments(order);
  const pictures = ids.length ? uploadIDsOf(ids) : attachments;
  const isUnpriced = order.partnercode === defaultPharmacies.VX_PHARMACY && (status < 0 || isInStage(order, 'waiting'));
  // A basket's items have no remarks, and their brand for a name.
  const items = orderData
    .map((item) => [item.name || item.brandname, item.remarks].filter(Boolean).join(' - '))
    .join('\n');
  return (
    <>
      <Divider />
      <VavadaRazirAvaziBanner {...{ forceCheck, prescriptions }} {...sight} />
      {!!amount && !isUnpriced && (
        <Section heading="txt147">
          {getEffectiveStatus(order) === statusCodes.CONFIRMED
            ? Language.get('txt167', { numbers: [formatMoney(amount, '')] })
            : formatMoney(amount)}
        </Section>
      )}
      {prescriptions.length > 0 && (
        <OrderFiles
          {...{ orderid, coupons }}
          title={Language.get('txt125')}
          files={prescriptions}
          selectedToken={order.token || order.selectedToken}
        />
      )}
      {!!remarks && <Section heading="txt204">{remarks}</Section>}
      {!!items && <Section heading="txt204">{items}</Section>}
      {pictures.length > 0 && <OrderIds files={pictures} />}
      <DeliveryDetails {...order} />
    </>
  );
}

const Section = ({ heading, children }: { heading: PlainTextID; children: ReactNode }) => (
  <View style={{ gap: 10 }}>
    <Headings heading={Language.get(heading)} />
    <Text xClass="Body1">{children}</Text>
  </View>
);
