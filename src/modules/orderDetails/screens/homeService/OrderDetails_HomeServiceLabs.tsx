import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import type { ScreenProps } from '@/core/navigation/Route';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import type { OrderScreenNames } from '@/modules/orders/routeNames';
import { Language } from '@/texts/Language';

import { BookingDetails } from '../../blocks/BookingDetails';
import { PatientDetails } from '../../blocks/PatientDetails';
import { OrderDetailsLayout } from '../../frame/OrderDetailsLayout';
import { useBookingActions } from '../../frame/useBookingActions';
import { PaymentBreakdown } from '../../prices/PaymentBreakdown';
import { useOrderDetails } from '../../useOrderDetails';
import { type HomeServiceOrder, NextSteps } from './NextSteps';
import { OrderNumberStatus } from './OrderNumberStatus';

/** The details of an order for laboratory tests at the patient's home. */
export function OrderDetails_HomeServiceLabs({
  route: { params },
}: ScreenProps<typeof OrderScreenNames.OrderDetails_HomeServiceLabs>) {
  const openConfirmation = useConfirm();
  const details = useOrderDetails(params ?? {});
  const { order, survey, isBusy: isFetching, isSettled: hasTriedToFetch, mayAlreadyBePaid } = details;

  const { actions, isSending } = useBookingActions(details, async (cancelOrder) => {
    const pressedButton = await openConfirmation({
      heading: Language.get('txt270'),
      subheading: Language.get('txt271'),
      secondaryActionTitle: Language.get('txt302'),
      primaryActionTitle: Language.get('txt301'),
    });
    if (pressedButton === 'PRIMARY') cancelOrder();
  });

  const isCheckingPayment = isFetching && mayAlreadyBePaid;
  return (
    <OrderDetailsLayout
      details={details}
      title="Home Service Lab Tests"
      showLogo
      showsSpinner={isSending || isCheckingPayment}
    >
      <OrderNumberStatus {...order} survey={survey} />
      <NextSteps orderData={order as HomeServiceOrder} mayAlreadyBePaid={mayAlreadyBePaid} {...actions} />
      <DashDivider />
      {hasTriedToFetch && (
        <>
          <PaymentBreakdown bookingPayload={order} />
          <BookingDetails orderData={order} />
          <PatientDetails orderData={order} />
        </>
      )}
    </OrderDetailsLayout>
  );
}
