import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import type { ScreenProps } from '@/core/navigation/Route';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import type { OrderScreenNames } from '@/modules/orders/routeNames';
import { Language } from '@/texts/Language';

import { BookingDetails } from '../../blocks/BookingDetails';
import { PatientDetails } from '../../blocks/PatientDetails';
import { OrderFrame } from '../../frame/OrderFrame';
import { useBookingActions } from '../../frame/useBookingActions';
import { PaymentBreakdown } from '../../prices/PaymentBreakdown';
import { useOrderDetails } from '../../useOrderDetails';
import { type HomeServiceOrder, NextSteps } from './NextSteps';
import { OrderNumberStatus } from './OrderNumberStatus';

/** Tests at home, from the booking to the results. */
export function OrderDetails_HomeServiceLabs({
  route: { params },
}: ScreenProps<typeof OrderScreenNames.OrderDetails_HomeServiceLabs>) {
  const ask = useConfirm();
  const details = useOrderDetails(params ?? {});
  const { order, survey, isStored, isBusy, isSettled, mayBePaid } = details;

  const { actions, sending } = useBookingActions(details, async (cancelOrder) => {
    const answer = await ask({
      heading: Language.get('txt270'),
      subheading: Language.get('txt271'),
      secondaryActionTitle: Language.get('txt302'),
      primaryActionTitle: Language.get('txt301'),
    });
    if (answer === 'PRIMARY') cancelOrder();
  });

  return (
    <OrderFrame
      details={details}
      title="Home Service Lab Tests"
      showLogo
      ready={isStored && !sending && !(isBusy && mayBePaid)}
    >
      <OrderNumberStatus {...order} survey={survey} />
      <NextSteps orderData={order as HomeServiceOrder} mayBePaid={mayBePaid} {...actions} />
      <DashDivider />
      {isSettled && (
        <>
          <PaymentBreakdown bookingPayload={order} />
          <BookingDetails orderData={order} />
          <PatientDetails orderData={order} />
        </>
      )}
    </OrderFrame>
  );
}
