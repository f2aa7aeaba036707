import type { ScreenProps } from '@/core/navigation/Route';
import { showMessage } from '@/core/snackbar/showMessage';
import { EMPTY_VALUES } from '@/core/values';
import { defaultPharmacies, FulfillmentMode } from '@/modules/orders/constants';
import { snackBar_Lang } from '@/modules/orders/helpers';
import type { OrderRecord } from '@/modules/orders/schemas';
import { checkStatusInCancelledGroup, isInStage } from '@/modules/orders/status/stages';
import { Language } from '@/texts/Language';

import { OrderNumberStatus } from '../../blocks/OrderNumberStatus';
import { type ActionButtonsProps, OrderDetailsActionButtons } from '../../components/OrderDetailsActionButtons';
import { OrderDetailsLayout } from '../../frame/OrderDetailsLayout';
import { BriefBack } from './BriefBack';
import { DevudorDelivery, DevudorPickup } from './devudor';
import { StatusTextAndPharmacyDetails } from './StatusTextAndPharmacyDetails';
import { type MedicineOrderDetails, useMedicineOrder } from './useMedicineOrder';

/** Nothing in the app opens this screen. Medicine orders open in `OrderScreen` instead. */
export function OrderDetailsV3({ route }: ScreenProps<'Flow__MedicineOrders/OrderDetailsV3'>) {
  const details = useMedicineOrder(route.params ?? EMPTY_VALUES.object);
  const Content = getContentComponent(details.order);
  return (
    <OrderDetailsLayout
      details={details}
      title={Language.get('txt070')}
      showLogo
      showsSpinner={details.isReportingIssue}
    >
      {Content && <Content {...details} />}
    </OrderDetailsLayout>
  );
}

const devudorComponents: Partial<Record<string, typeof Delivery>> = {
  delivery: DevudorDelivery,
  pickup: DevudorPickup,
};

function getContentComponent({ partnercode, fulfillmentmode }: OrderRecord) {
  if (partnercode !== defaultPharmacies.devudor) return Delivery;
  return devudorComponents[fulfillmentmode || FulfillmentMode.delivery];
}

function Delivery(props: MedicineOrderDetails) {
  const { order, survey, isCancelledOrFulfilled, isAccountThatOrdered, onCancel } = props;
  const canManageOrder = isAccountThatOrdered && !isCancelledOrFulfilled;
  const canCancel = isInStage(order, 'waiting', 'awaitingPayment');
  const needsPayment = isInStage(order, 'awaitingPayment');
  const hasChat = order.partnercode === defaultPharmacies.VX_PHARMACY;

  const reportButton: ActionButtonsProps = {
    primaryTitle: Language.get('txt219'),
    onPressPrimary: props.onReportIssue,
  };
  const chatButton: ActionButtonsProps = {
    primaryTitle: Language.get(needsPayment ? 'txt197' : 'txt268'),
    primaryClass: needsPayment ? 'btn004Crimson' : undefined,
    onPressPrimary: props.navigateToOrderChat,
  };
  const showCannotCancel = () => showMessage(snackBar_Lang.orderCancelled);

  return (
    <>
      <OrderNumberStatus {...order} survey={survey} showReason />
      {!checkStatusInCancelledGroup(order.status) && <StatusTextAndPharmacyDetails {...props} />}
      <OrderDetailsActionButtons
        {...(canManageOrder && hasChat ? chatButton : reportButton)}
        onlyPrimary={!canManageOrder}
        secondaryTitle={Language.get('txt267')}
        // The button "Cancel Order" only looks disabled. A press on it explains why the order can't be cancelled.
        secondaryClass={canCancel ? undefined : 'btn004Disabled'}
        onPressSecondary={canCancel ? onCancel : showCannotCancel}
      />
      <BriefBack order={order} forceCheck={order.__fromSuccessfulOrder} />
    </>
  );
}
