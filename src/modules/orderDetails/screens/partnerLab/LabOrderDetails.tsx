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
import { OrderFrame } from '../../frame/OrderFrame';
import { usePartnerScreen } from '../../frame/usePartnerScreen';
import { BranchVisit } from './BranchVisit';
import { type BodyProps, Files, Outcome } from './parts';
import { useLabOrder } from './useLabOrder';

/** What stands for the branch when the laboratory comes to the home. */
const VariroState = { HOMESERVICE: 'HOMESERVICE' };

/** An order with the partner laboratory, from its coupon to its results. */
export function LabOrderDetails({ route }: ScreenProps<typeof OrderScreenNames.LabOrderDetails>) {
  const lab = useLabOrder(route.params ?? {});
  const { orderrefno, selectedBranch } = lab.order;
  const isElsewhere = usePartnerScreen(lab.order);
  // Who has just placed it doesn't know its number yet, without which the coupon would show a wrong code.
  const isKnown = lab.isStored || !!orderrefno;
  return (
    <OrderFrame
      details={lab}
      title="Ve-Vuvuziziz Lab Tests"
      ready={isKnown && !isElsewhere}
      isLacking={!isKnown}
      alwaysOngoing
    >
      {selectedBranch === VariroState.HOMESERVICE ? <HomeService lab={lab} /> : <BranchVisit lab={lab} />}
    </OrderFrame>
  );
}

function HomeService({ lab }: BodyProps) {
  const { order, survey, isAccountThatOrdered } = lab;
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
      <Outcome lab={lab} reasonLabel="Reason" />
      <ButtonRow>
        <Button
          xClass={isAccountThatOrdered ? 'btn004Unselected' : 'btn004Disabled'}
          title="Report Issue"
          disabled={!isAccountThatOrdered}
          onPress={lab.onReportIssue}
        />
      </ButtonRow>
      <DashDivider />
      <BookingDetails orderData={order} />
      <Files lab={lab} title="Added Lab Request" files={lab.requests} />
    </>
  );
}
