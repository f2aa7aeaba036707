import type { ScreenProps } from '@/core/navigation/Route';
import { showMessage } from '@/core/snackbar/showMessage';
import { EMPTY_VALUES } from '@/core/values';
import { defaultPharmacies, FulfillmentMode } from '@/modules/orders/constants';
import { snackBar_Lang } from '@/modules/orders/helpers';
import { checkStatusInCancelledGroup, isInStage } from '@/modules/orders/status/stages';
import { Language } from '@/texts/Language';

import { OrderNumberStatus } from '../../blocks/OrderNumberStatus';
import { type ActionButtonsProps, OrderDetailsActionButtons } from '../../components/OrderDetailsActionButtons';
import { OrderFrame } from '../../frame/OrderFrame';
import { BriefBack } from './BriefBack';
import { DevudorDelivery, DevudorPickup } from './devudor';
import { StatusTextAndPharmacyDetails } from './StatusTextAndPharmacyDetails';
import { type MedicineOrder, useMedicineOrder } from './useMedicineOrder';

/** A medicine order with any pharmacy. */
export function OrderDetailsV3({ route }: ScreenProps<'Flow__MedicineOrders/OrderDetailsV3'>) {
  const details = useMedicineOrder(route.params ?? EMPTY_VALUES.object);
  const { partnercode, fulfillmentmode } = details.order;
  const Layout =
    partnercode === defaultPharmacies.devudor ? devudorLayouts[fulfillmentmode || FulfillmentMode.delivery] : Delivery;
  return (
    <OrderFrame
      details={details}
      title={Language.get('txt070')}
      showLogo
      ready={details.isStored && !details.isReporting}
    >
      {Layout && <Layout {...details} />}
    </OrderFrame>
  );
}

const devudorLayouts: Partial<Record<string, typeof Delivery>> = { delivery: DevudorDelivery, pickup: DevudorPickup };

function Delivery(props: MedicineOrder) {
  const { order, survey, isCancelledOrFulfilled, isAccountThatOrdered, onCancel } = props;
  const isOpenToMe = isAccountThatOrdered && !isCancelledOrFulfilled;
  const canCancel = isInStage(order, 'waiting', 'awaitingPayment');
  const needsPayment = isInStage(order, 'awaitingPayment');

  const primary: ActionButtonsProps =
    isOpenToMe && order.partnercode === defaultPharmacies.VX_PHARMACY
      ? {
          primaryTitle: Language.get(needsPayment ? 'txt197' : 'txt268'),
          primaryClass: needsPayment ? 'btn004Crimson' : undefined,
          onPressPrimary: props.navigateToOrderChat,
        }
      : { primaryTitle: Language.get('txt219'), onPressPrimary: props.onReportIssue };

  return (
    <>
      <OrderNumberStatus {...order} survey={survey} showReason />
      {!checkStatusInCancelledGroup(order.status) && <StatusTextAndPharmacyDetails {...props} />}
      <OrderDetailsActionButtons
        {...primary}
        onlyPrimary={!isOpenToMe}
        secondaryTitle={Language.get('txt267')}
        secondaryClass={canCancel ? undefined : 'btn004Disabled'}
        onPressSecondary={canCancel ? onCancel : () => showMessage(snackBar_Lang.orderCancelled)}
      />
      <BriefBack order={order} forceCheck={order.__fromSuccessfulOrder} />
    </>
  );
}
