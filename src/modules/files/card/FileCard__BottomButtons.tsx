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

export function FileCard__BottomButtons(props: CardPartProps) {
  const PrimaryButton = getPrimaryButton(props.renderedCard);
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
  const { orderableItems } = getFileKind(card.pagetype);
  const isTestDone = orderableItems === 'tests' && !!card.labresultid;
  if (card.showButtons === false || isTestDone) return null;
  if (card.source === Selectors.ItemSelector) return SelectFileButton;
  switch (orderableItems) {
    case 'tests':
      return LabBookingButton;
    case 'medicines':
    case 'medicinesOrTests':
      return getVisibleCoupons(card).length ? ClaimCouponButton : OrderButton;
    case 'medicinesAndTests':
      // A card has no room for two order buttons, so it shows none.
      return null;
    case null:
      return null;
  }
}

function callPrimaryOnPress(getLatestCard: CardPartProps['getLatestCard']): void {
  const latestCard = getLatestCard();
  const _getParamsPayload = () => paramsPayload(getLatestCard());
  latestCard.primaryOnPress?.({ props: latestCard, _getParamsPayload });
}

const canStartOrder = ({ uploadid: fileId, token: recordToken }: ViewerParams) => !!fileId && !!recordToken;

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

function OrderButton({ renderedCard, getLatestCard }: CardPartProps) {
  const { withInternetCheck, orderMedicines, chooseOrderType, isAddingToBasket } = useOrderFlows();
  const isSameDayDelivery = DeliveryHours.useValue(({ ready, data }) => (ready ? data.isSameDay : undefined));
  const analyticsID = useAnalyticsScreenID('_PrescriptionCard_OrderButton');
  const isForMedicines = getFileKind(renderedCard.pagetype).orderableItems === 'medicines';
  const startOrder = () => {
    const latestCard = getLatestCard();
    if (latestCard.primaryOnPress) return callPrimaryOnPress(getLatestCard);
    const file = paramsPayload(latestCard);
    if (!canStartOrder(file)) return;
    if (isForMedicines) orderMedicines(file);
    else chooseOrderType(file);
  };
  // Before the first order, the button opens a guide that explains how to order.
  const orderGuideParams = { __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: paramsPayload(renderedCard) };
  return (
    <ModalCheckTrigger guide={isForMedicines ? orderGuideParams : undefined}>
      <RightButton
        label={getOrderLabel(isSameDayDelivery)}
        analyticsID={analyticsID}
        isLoading={isAddingToBasket}
        onPress={withInternetCheck(startOrder)}
      />
    </ModalCheckTrigger>
  );
}

function LabBookingButton({ renderedCard, getLatestCard }: CardPartProps) {
  const { withInternetCheck, openLabOrder, bookLabTest } = useOrderFlows();
  const { buttonText, orderid } = useLabOffer(renderedCard);
  const analyticsID = useAnalyticsScreenID(`_LabRequestCard_${orderid ? 'View' : 'Get'}CouponButton`);
  const openOrStartBooking = () => {
    const latestCard = getLatestCard();
    if (latestCard.primaryOnPress) return callPrimaryOnPress(getLatestCard);
    const labRequest = paramsPayload(latestCard);
    if (orderid) openLabOrder({ ...labRequest, orderid });
    else if (canStartOrder(labRequest)) bookLabTest(labRequest, 'filecard');
  };
  return (
    <RightButton
      label={buttonText}
      xClass={['btn005Right', orderid ? 'green' : 'crimson']}
      analyticsID={analyticsID}
      onPress={withInternetCheck(openOrStartBooking)}
    />
  );
}

function ClaimCouponButton({ renderedCard, getLatestCard }: CardPartProps) {
  const { withInternetCheck, orderMedicines, isAddingToBasket } = useOrderFlows();
  // Before the first claim, the button opens a guide that explains how to use coupons.
  const couponGuideParams = {
    __modifierKey: ModalKeys.CouponRedemption,
    prescriptionDetails: paramsPayload(renderedCard),
  };
  const claimDeadline = formatClaimDeadline(getVisibleCoupons(renderedCard));
  const orderWithCoupons = () => {
    const latestCard = getLatestCard();
    if (latestCard.primaryOnPress) return callPrimaryOnPress(getLatestCard);
    const prescription = paramsPayload(latestCard);
    if (canStartOrder(prescription)) orderMedicines(prescription, getVisibleCoupons(latestCard));
  };
  return (
    <ModalCheckTrigger guide={couponGuideParams}>
      <RightButton
        xClass={['btn005Right', 'crimson']}
        isLoading={isAddingToBasket}
        onPress={withInternetCheck(orderWithCoupons)}
      >
        <Text xClass={['Button2', 'textCenter']}>{Language.get('txt339', { strings: [claimDeadline] })}</Text>
      </RightButton>
    </ModalCheckTrigger>
  );
}

/** A button that looks disabled can still be pressed. `primaryOnPress` then explains the reason. */
function SelectFileButton({ renderedCard, getLatestCard }: CardPartProps) {
  const { withInternetCheck } = useOrderFlows();
  const enabledClass = renderedCard.primaryButtonClass ?? 'btn005Right';
  return (
    <RightButton
      label={renderedCard.primaryButtonText}
      xClass={renderedCard.disablePrimaryButton ? 'btn005RightDisabled' : enabledClass}
      onPress={withInternetCheck(() => callPrimaryOnPress(getLatestCard))}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  viewButton: { flexShrink: 1, borderTopWidth: 1, borderColor: Theme.Colors.brand.gray50 },
  // Prevents a third line in the label of the order button on a small phone.
  rightButton: { minWidth: 156, paddingHorizontal: 6 },
});
