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
  const { orderableItems } = getFileKind(card.pagetype);
  const isTestDone = orderableItems === 'tests' && !!card.labresultid;
  if (card.showButtons === false || isTestDone) return;
  if (card.source === Selectors.ItemSelector) return SelectFileButton;
  if (orderableItems === 'tests') return LabBookingButton;
  // A file with "medicinesAndTests" would need two buttons. A card only has room for one, so it shows none.
  const hasOrderButton = orderableItems === 'medicines' || orderableItems === 'medicinesOrTests';
  if (!hasOrderButton) return;
  return getVisibleCoupons(card).length ? ClaimCouponButton : OrderButton;
}

/** Calls the card's `primaryOnPress`, or `defaultAction` if the card doesn't have this prop. */
function handlePrimaryPress(
  getLatestCard: CardPartProps['getLatestCard'],
  defaultAction?: (file: ViewerParams) => void,
): void {
  const card = getLatestCard();
  if (!card.primaryOnPress) {
    defaultAction?.(paramsPayload(card));
    return;
  }
  const _getParamsPayload = () => paramsPayload(getLatestCard());
  card.primaryOnPress({ props: card, _getParamsPayload });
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
  const { withInternetCheck, orderMedicines, chooseOrderType, isAddingToBasket } = useOrderFlows();
  const isSameDayDelivery = DeliveryHours.useValue(({ ready, data }) => (ready ? data.isSameDay : undefined));
  const analyticsID = useAnalyticsScreenID('_PrescriptionCard_OrderButton');
  const isForMedicines = getFileKind(card.pagetype).orderableItems === 'medicines';
  const startOrder = (file: ViewerParams) => {
    if (!canOrder(file)) return;
    if (isForMedicines) orderMedicines(file);
    else chooseOrderType(file);
  };
  // Before the first order, the button opens a guide that explains how to order.
  const orderGuideParams = { __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: paramsPayload(card) };
  return (
    <ModalCheckTrigger guide={isForMedicines ? orderGuideParams : undefined}>
      <RightButton
        label={getOrderLabel(isSameDayDelivery)}
        analyticsID={analyticsID}
        isLoading={isAddingToBasket}
        onPress={withInternetCheck(() => handlePrimaryPress(getLatestCard, startOrder))}
      />
    </ModalCheckTrigger>
  );
}

/** Books the requested lab test, or opens the booking if the test is already booked. */
function LabBookingButton({ card, getLatestCard }: CardPartProps) {
  const { withInternetCheck, openLabOrder, bookLabTest } = useOrderFlows();
  const { buttonText, orderid } = useLabOffer(card);
  const analyticsID = useAnalyticsScreenID(`_LabRequestCard_${orderid ? 'View' : 'Get'}CouponButton`);
  const openOrStartBooking = (file: ViewerParams) => {
    if (orderid) openLabOrder({ ...file, orderid });
    else if (canOrder(file)) bookLabTest(file, 'filecard');
  };
  return (
    <RightButton
      label={buttonText}
      xClass={['btn005Right', orderid ? 'green' : 'crimson']}
      analyticsID={analyticsID}
      onPress={withInternetCheck(() => handlePrimaryPress(getLatestCard, openOrStartBooking))}
    />
  );
}

/** Orders the medicines of a prescription that has coupons, for example for a free sample. */
function ClaimCouponButton({ card, getLatestCard }: CardPartProps) {
  const { withInternetCheck, orderMedicines, isAddingToBasket } = useOrderFlows();
  // Before the first claim, the button opens a guide that explains how to use coupons.
  const couponGuideParams = { __modifierKey: ModalKeys.CouponRedemption, prescriptionDetails: paramsPayload(card) };
  const claimDeadline = formatClaimDeadline(getVisibleCoupons(card));
  const orderWithCoupons = (file: ViewerParams) => {
    if (!canOrder(file)) return;
    // `card` may be outdated, because this component doesn't render after each change.
    const latestCoupons = getVisibleCoupons(getLatestCard());
    orderMedicines(file, latestCoupons);
  };
  return (
    <ModalCheckTrigger guide={couponGuideParams}>
      <RightButton
        xClass={['btn005Right', 'crimson']}
        isLoading={isAddingToBasket}
        onPress={withInternetCheck(() => handlePrimaryPress(getLatestCard, orderWithCoupons))}
      >
        <Text xClass={['Button2', 'textCenter']}>{Language.get('txt339', { strings: [claimDeadline] })}</Text>
      </RightButton>
    </ModalCheckTrigger>
  );
}

/**
 * Selects the file on a screen that passes `primaryOnPress`. A disabled button still reacts to a press, so that the
 * screen can explain why the patient can't select the file.
 */
function SelectFileButton({ card, getLatestCard }: CardPartProps) {
  const { withInternetCheck } = useOrderFlows();
  const enabledClass = card.primaryButtonClass ?? 'btn005Right';
  return (
    <RightButton
      label={card.primaryButtonText}
      xClass={card.disablePrimaryButton ? 'btn005RightDisabled' : enabledClass}
      onPress={withInternetCheck(() => handlePrimaryPress(getLatestCard))}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  viewButton: { flexShrink: 1, borderTopWidth: 1, borderColor: Theme.Colors.brand.gray50 },
  // Prevents a third line in the label of the order button on a small phone.
  rightButton: { minWidth: 156, paddingHorizontal: 6 },
});
