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
import { Files, type LabDetailsProps, ResultsOrCancellationReason } from './parts';
import { useLabOrder } from './useLabOrder';

/** The values of `selectedBranch` that are not the id of a branch. */
const VariroState = { HOMESERVICE: 'HOMESERVICE' };

/** An order with the partner laboratory: the patient visits a branch, or the laboratory visits the patient. */
export function LabOrderDetails({ route }: ScreenProps<typeof OrderScreenNames.LabOrderDetails>) {
  const details = useLabOrder(route.params ?? {});
  const { orderrefno, selectedBranch } = details.order;
  const { isWrongScreen } = useRedirectToPartnerScreen(details.order);
  // The screen shows a coupon with the order number. A new order can lack this number until it has been fetched.
  const hasOrderNumber = details.isOrderLoaded || !!orderrefno;
  return (
    <OrderDetailsLayout
      details={details}
      title="Ve-Vuvuziziz Lab Tests"
      canShowOrder={hasOrderNumber}
      showsSpinner={isWrongScreen}
      opensOngoingOrdersOnClose
    >
      {selectedBranch === VariroState.HOMESERVICE ? (
        <HomeService details={details} />
      ) : (
        <BranchVisit details={details} />
      )}
    </OrderDetailsLayout>
  );
}

function HomeService({ details }: LabDetailsProps) {
  const { order, survey, isAccountThatOrdered, labRequests, onReportIssue } = details;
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
      <ResultsOrCancellationReason details={details} reasonLabel="Reason" />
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
      <Files details={details} title="Added Lab Request" files={labRequests} />
    </>
  );
}
