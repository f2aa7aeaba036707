import { StyleSheet, View } from 'react-native';

import { Button, type ButtonProps } from '@/components/buttons/Button';
import { TouchablePanel } from '@/components/buttons/TouchablePanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import { ModalKeys } from '@/modules/modals/instructions/constants';
import { ModalCheckTrigger } from '@/modules/modals/instructions/ModalCheckTrigger';
import { DeliveryHours } from '@/modules/orders/provider/DeliveryHours';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';
import type { ViewerParams } from '@/modules/viewers/types';
import { formatClaimDeadline } from '@/modules/wallet/components/couponDetails';
import { Language } from '@/texts/Language';

import { getFileKind } from '../kinds';
import { useLabOffer } from '../ordering/labOffer';
import { useOrderFlows } from '../ordering/useOrderFlows';
import { getVisibleCoupons } from './cardCoupons';
import { paramsPayload } from './paramsPayload';
import type { CardPartProps, FileCardProps } from './types';

/** Two buttons: "View", and the primary button, for example to order the medicines of a prescription. */
export function FileCard__BottomButtons(props: CardPartProps) {
  const PrimaryButton = getPrimaryButton(props.card);
  if (!PrimaryButton) return null;
  return (
    <View style={styles.row}>
      {/* This button has no `onPress`, so a press opens the card. */}
      <TouchablePanel aria-hidden xClass="btn005Left" title={Language.get('txt060')} style={styles.viewButton} />
      <PrimaryButton {...props} />
    </View>
  );
}

function getPrimaryButton(card: FileCardProps) {
  const { orderableItems: orderKind } = getFileKind(card.pagetype);
  const isTestDone = orderKind === 'tests' && !!card.labresultid;
  if (card.showButtons === false || isTestDone) return;
  if (card.source === Selectors.ItemSelector) return SelectFileButton;
  switch (orderKind) {
    case 'tests':
      return LabBookingButton;
    case 'medicines':
    // For "medicinesOrTests", the patient chooses between medicines and tests after pressing the button.
    case 'medicinesOrTests':
      return getVisibleCoupons(card).length ? ClaimCouponButton : OrderButton;
    // For "medicinesAndTests", the file needs two buttons, but a card only has room for one.
    case 'medicinesAndTests':
    case null:
      return;
  }
}

/**
 * Returns the order flows, and a function that creates the press handler of a card's primary button. The handler calls
 * the card's `primaryOnPress`. Without this prop, the handler calls `actionIfCardHasNone`. Without an internet
 * connection, the handler only shows a message.
 */
function usePrimaryPress(getLatestCard: CardPartProps['getLatestCard']) {
  const orderFlows = useOrderFlows();
  const createPressHandler = ({ actionIfCardHasNone }: { actionIfCardHasNone?: (file: ViewerParams) => void } = {}) =>
    orderFlows.withInternetCheck(() => {
      const latestCard = getLatestCard();
      if (latestCard.primaryOnPress) {
        const _getParamsPayload = () => paramsPayload(getLatestCard());
        latestCard.primaryOnPress({ props: latestCard, _getParamsPayload });
      } else {
        actionIfCardHasNone?.(paramsPayload(latestCard));
      }
    });
  return { ...orderFlows, createPressHandler };
}

const canOrder = ({ uploadid, token }: ViewerParams) => !!uploadid && !!token;

const RightButton = ({ label, ...buttonProps }: ButtonProps & { label?: string }) => (
  <Button xClass="btn005Right" loadingColor="white" style={styles.rightButton} aria-label={label} {...buttonProps}>
    {buttonProps.children ?? <Text xClass={['Button2', 'whiteColor', 'textCenter']}>{label}</Text>}
  </Button>
);

/** `isSameDayDelivery` is undefined until the pharmacy's opening hours have been fetched. */
function getOrderLabel(isSameDayDelivery?: boolean) {
  if (isSameDayDelivery === undefined) return 'Press to Order';
  const sameDayLabel = Language.get('txt265');
  const nextDayLabel = Language.get('txt250');
  return isSameDayDelivery ? sameDayLabel : nextDayLabel;
}

/**
 * Orders the medicines of a prescription. If the app can't tell whether the file is a prescription or a lab request,
 * the patient first chooses between medicines and tests.
 */
function OrderButton({ card, getLatestCard }: CardPartProps) {
  const { createPressHandler, orderMedicines, chooseOrderType, isAddingToBasket } = usePrimaryPress(getLatestCard);
  const isSameDayDelivery = DeliveryHours.useValue(({ ready, data }) => (ready ? data.isSameDay : undefined));
  const analyticsID = useAnalyticsScreenID('_PrescriptionCard_OrderButton');
  const isForMedicines = getFileKind(card.pagetype).orderableItems === 'medicines';
  const handlePress = createPressHandler({
    actionIfCardHasNone: (file) => {
      if (!canOrder(file)) return;
      if (isForMedicines) orderMedicines(file);
      else chooseOrderType(file);
    },
  });
  // Before the first order, the button opens a guide that explains how to order.
  const orderGuideParams = { __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: paramsPayload(card) };
  return (
    <ModalCheckTrigger guide={isForMedicines ? orderGuideParams : undefined}>
      <RightButton
        label={getOrderLabel(isSameDayDelivery)}
        analyticsID={analyticsID}
        isLoading={isAddingToBasket}
        onPress={handlePress}
      />
    </ModalCheckTrigger>
  );
}

/** Books the requested lab test, or opens the booking if the test is already booked. */
function LabBookingButton({ card, getLatestCard }: CardPartProps) {
  const { createPressHandler, openLabOrder, bookLabTest } = usePrimaryPress(getLatestCard);
  const { buttonText, orderid } = useLabOffer(card);
  const analyticsID = useAnalyticsScreenID(`_LabRequestCard_${orderid ? 'View' : 'Get'}CouponButton`);
  const handlePress = createPressHandler({
    actionIfCardHasNone: (file) => {
      if (orderid) openLabOrder({ ...file, orderid });
      else if (canOrder(file)) bookLabTest(file, 'filecard');
    },
  });
  return (
    <RightButton
      label={buttonText}
      xClass={['btn005Right', orderid ? 'green' : 'crimson']}
      analyticsID={analyticsID}
      onPress={handlePress}
    />
  );
}

/** Orders the medicines of a prescription that has coupons, for example for a free sample. */
function ClaimCouponButton({ card, getLatestCard }: CardPartProps) {
  const { createPressHandler, orderMedicines, isAddingToBasket } = usePrimaryPress(getLatestCard);
  // Before the first claim, the button opens a guide that explains how to use coupons.
  const couponGuideParams = { __modifierKey: ModalKeys.CouponRedemption, prescriptionDetails: paramsPayload(card) };
  const claimDeadline = formatClaimDeadline(getVisibleCoupons(card));
  const handlePress = createPressHandler({
    actionIfCardHasNone: (file) => {
      if (canOrder(file)) orderMedicines(file, getVisibleCoupons(getLatestCard()));
    },
  });
  return (
    <ModalCheckTrigger guide={couponGuideParams}>
      <RightButton xClass={['btn005Right', 'crimson']} isLoading={isAddingToBasket} onPress={handlePress}>
        <Text xClass={['Button2', 'textCenter']}>{Language.get('txt339', { strings: [claimDeadline] })}</Text>
      </RightButton>
    </ModalCheckTrigger>
  );
}

/**
 * Selects the file in a selector screen. A disabled button still reacts to a press, so that the screen can explain why
 * the file can't be selected.
 */
function SelectFileButton({ card, getLatestCard }: CardPartProps) {
  const { createPressHandler } = usePrimaryPress(getLatestCard);
  const enabledClass = card.primaryButtonClass ?? 'btn005Right';
  return (
    <RightButton
      label={card.primaryButtonText}
      xClass={card.disablePrimaryButton ? 'btn005RightDisabled' : enabledClass}
      // The handler calls the card's `primaryOnPress`, with which the selector screen selects the file.
      onPress={createPressHandler()}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  viewButton: { flexShrink: 1, borderTopWidth: 1, borderColor: Theme.Colors.brand.gray50 },
  // On a small phone, half of the card's width would be too narrow: the label of the order button would need three
  // lines.
  rightButton: { minWidth: 156, paddingHorizontal: 6 },
});
