import { View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import type { ScreenProps } from '@/core/navigation/Route';
import { statusCodes } from '@/modules/orders/constants';
import type { OrderScreenNames } from '@/modules/orders/routeNames';
import { Language } from '@/texts/Language';

import { BookingDetails } from '../../blocks/BookingDetails';
import { ButtonRow } from '../../blocks/ButtonRow';
import { PartnerLabLogo } from '../../blocks/logos';
import { OrderNumberStatus } from '../../blocks/OrderNumberStatus';
import { OrderDetailsLayout } from '../../frame/OrderDetailsLayout';
import { useRedirectToPartnerScreen } from '../../frame/useRedirectToPartnerScreen';
import { BranchVisit } from './BranchVisit';
import { Files, type LabOrderProps, Outcome } from './parts';
import { useLabOrder } from './useLabOrder';

/** The values of `selectedBranch` that are not the id of a branch. */
const VariroState = { HOMESERVICE: 'HOMESERVICE' };

/** An order with the partner laboratory: a visit at a branch, or a home visit that was ordered with a lab request. */
export function LabOrderDetails({ route }: ScreenProps<typeof OrderScreenNames.LabOrderDetails>) {
  const labOrder = useLabOrder(route.params ?? {});
  const { orderrefno, selectedBranch } = labOrder.order;
  const isWrongScreen = useRedirectToPartnerScreen(labOrder.order);
  // The route params of a new order don't contain its number yet. Without the number, the coupon shows a wrong code.
  const hasOrderNumber = labOrder.isStored || !!orderrefno;
  return (
    <OrderDetailsLayout
      details={labOrder}
      title="Ve-Vuvuziziz Lab Tests"
      ready={hasOrderNumber && !isWrongScreen}
      isIncomplete={!hasOrderNumber}
      shouldOpenOngoingOrders
    >
      {selectedBranch === VariroState.HOMESERVICE ? (
        <HomeService labOrder={labOrder} />
      ) : (
        <BranchVisit labOrder={labOrder} />
      )}
    </OrderDetailsLayout>
  );
}

function HomeService({ labOrder }: LabOrderProps) {
  const { order, survey, isAccountThatOrdered, requests, onReportIssue } = labOrder;
  const isPending = order.status === statusCodes.PENDING;
  return (
    <>
      <OrderNumberStatus {...order} survey={survey} hideTitle={!isPending} />
      {isPending && (
        <View style={{ gap: 10 }}>
          <Headings heading={Language.get('txt145')} />
          <Text xClass="Body1">Please expect a call from our service partner:</Text>
          <PartnerLabLogo />
        </View>
      )}
      <Outcome labOrder={labOrder} reasonLabel="Reason" />
      <ButtonRow>
        <Button
          xClass={isAccountThatOrdered ? 'btn004Unselected' : 'btn004Disabled'}
          title="Report Issue"
          disabled={!isAccountThatOrdered}
          onPress={onReportIssue}
        />
      </ButtonRow>
      <DashDivider />
      <BookingDetails orderData={order} />
      <Files labOrder={labOrder} title="Added Lab Request" files={requests} />
    </>
  );
}
