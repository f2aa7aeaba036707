/*
 * Draws the bottom row of a file card: a "view" button on the left and one main button that
 * depends on the file. `getPrimaryButton` chooses a component, and that component supplies its
 * label, its look and a default action. A press passes the internet check first, and then runs
 * either the caller's `primaryOnPress` or the default action. Both get the latest card, because
 * the rendered one can be outdated.
 */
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
import { useLabBooking } from '../ordering/labBooking';
import { useOrderFlows } from '../ordering/useOrderFlows';
import { getVisibleCoupons } from './cardCoupons';
import { paramsPayload } from './paramsPayload';
import type { CardPartProps, FileCardProps } from './types';

/**
 * The props that the four main buttons share, so that the row can render whichever one was chosen.
 */
type PrimaryButtonProps = {
  card: FileCardProps;
  /** Calls the card's `primaryOnPress` if it has one, and otherwise `defaultAction`. */
  runCustomOrDefaultAction: (options: { defaultAction: (latestCard: FileCardProps) => void }) => void;
};

/**
 * Without a main button the whole row is left out, including the "view" button. The file can still
 * be opened by pressing the card.
 */
export function FileCard__BottomButtons({ card, getLatestCard }: CardPartProps) {
  const PrimaryButton = getPrimaryButton(card);
  if (!PrimaryButton) return null;
  // Some changes of the card cause no new render, so `card` can be outdated when the patient presses the button.
  const getLatestParams = () => paramsPayload(getLatestCard());
  // The custom action is read at the time of the press, so a caller can pass a new function
  // without a new render. It replaces the default action completely.
  const runCustomOrDefaultAction: PrimaryButtonProps['runCustomOrDefaultAction'] = ({ defaultAction }) => {
    const latestCard = getLatestCard();
    const { primaryOnPress: customAction } = latestCard;
    if (customAction) customAction({ props: latestCard, _getParamsPayload: getLatestParams });
    else defaultAction(latestCard);
  };
  return (
    <View style={styles.row}>
      {/* This button needs no `onPress`, because a press on it counts as a press on the card, which opens the file. */}
      <TouchablePanel aria-hidden xClass="btn005Left" title={Language.get('txt060')} style={styles.viewButton} />
      <PrimaryButton card={card} runCustomOrDefaultAction={runCustomOrDefaultAction} />
    </View>
  );
}

/**
 * Returns a component and not an element, so the hooks of a button run only when that button is
 * shown. The order of the checks matters: hidden buttons and finished tests come first, then the
 * selector, then the kind of file.
 */
function getPrimaryButton(card: FileCardProps) {
  const { orderableItems } = getFileKind(card.pagetype);
  // A lab request with a result needs no booking. It gets no button in the selector either,
  // because this is checked before the source.
  const isTestDone = orderableItems === 'tests' && !!card.labresultid;
  if (card.showButtons === false || isTestDone) return null;
  // The selector comes before the `switch`, so even a file from which nothing can be ordered, such
  // as a certificate, can be chosen there.
  if (card.source === Selectors.ItemSelector) return SelectFileButton;
  switch (orderableItems) {
    case 'tests':
      return LabBookingButton;
    case 'medicines':
    // With a visible coupon, a "medicinesOrTests" file goes directly to ordering medicines and
    // skips the choice.
    case 'medicinesOrTests':
      // For "medicinesOrTests", `OrderButton` lets the patient choose what to order.
      return getVisibleCoupons(card).length ? ClaimCouponButton : OrderButton;
    case 'medicinesAndTests':
    case null:
      // A card has no room for the two buttons of a "medicinesAndTests" file.
      return null;
  }
}

/**
 * An empty string counts as missing, like undefined. The callers then do nothing on a press.
 */
const hasRequiredIds = ({ uploadid: fileId, token: recordToken }: ViewerParams) => !!fileId && !!recordToken;

/**
 * `buttonProps` is spread last, so a caller's `xClass` replaces the default instead of adding to
 * it. Children replace the label text.
 */
const RightButton = ({ label, ...buttonProps }: ButtonProps & { label?: string }) => (
  <Button xClass="btn005Right" loadingColor="white" style={styles.rightButton} aria-label={label} {...buttonProps}>
    {buttonProps.children ?? <Text xClass={['Button2', 'whiteColor', 'textCenter']}>{label}</Text>}
  </Button>
);

/** `isSameDayDelivery` is undefined until the pharmacy's opening hours have been fetched. */
function getOrderLabel(isSameDayDelivery?: boolean) {
  // Only undefined means "not known yet". False is a real answer and gives the next-day text, so a
  // check for a falsy value would be wrong here.
  if (isSameDayDelivery === undefined) return 'Press to Order';
  const sameDayLabel = Language.get('txt265');
  const nextDayLabel = Language.get('txt250');
  return isSameDayDelivery ? sameDayLabel : nextDayLabel;
}

/**
 * Starts an order for a file without visible coupons. A pure prescription goes to the medicines
 * flow, and a file that may be either kind goes to the screen where the patient chooses.
 */
function OrderButton({ card, runCustomOrDefaultAction }: PrimaryButtonProps) {
  const { withInternetCheck, orderMedicines, chooseOrderType, isAddingToBasket } = useOrderFlows();
  // Returns undefined until the data is ready, which `getOrderLabel` turns into the neutral "Press
  // to Order".
  const isSameDayDelivery = DeliveryHours.useValue(({ ready, data }) => (ready ? data.isSameDay : undefined));
  const analyticsID = useAnalyticsScreenID('_PrescriptionCard_OrderButton');
  const isForMedicines = getFileKind(card.pagetype).orderableItems === 'medicines';
  const startOrder = (latestCard: FileCardProps) => {
    const file = paramsPayload(latestCard);
    // Stops an order for a file that lacks its id or its patient record. A custom action doesn't
    // pass this check.
    if (!hasRequiredIds(file)) return;
    if (isForMedicines) orderMedicines(file);
    else chooseOrderType(file);
  };
  // Until the patient has seen this guide, `ModalCheckTrigger` opens it instead of calling `onPress`.
  const orderGuideParams = { __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: paramsPayload(card) };
  return (
    <ModalCheckTrigger guide={isForMedicines ? orderGuideParams : undefined}>
      <RightButton
        label={getOrderLabel(isSameDayDelivery)}
        analyticsID={analyticsID}
        isLoading={isAddingToBasket}
        onPress={withInternetCheck(() => runCustomOrDefaultAction({ defaultAction: startOrder }))}
      />
    </ModalCheckTrigger>
  );
}

/**
 * Shows either "view the booking" or "book a test", depending on whether `useLabBooking` finds a
 * booking. The text, the color, the analytics name and the action all follow that one result, so
 * they can't contradict each other.
 */
function LabBookingButton({ card, runCustomOrDefaultAction }: PrimaryButtonProps) {
  const { withInternetCheck, openLabBooking: openBooking, bookLabTest: startBooking } = useOrderFlows();
  // The id comes from the hook and not directly from `card.orderid`, because the card can still
  // hold a cancelled booking after the patient has made a new one.
  const { buttonText, orderid: existingBookingId } = useLabBooking(card);
  const analyticsID = useAnalyticsScreenID(`_LabRequestCard_${existingBookingId ? 'View' : 'Get'}CouponButton`);
  const openOrStartBooking = (latestCard: FileCardProps) => {
    const labRequest = paramsPayload(latestCard);
    // The hook's id is written after the spread, so it overrides the card's own `orderid`. An
    // existing booking opens even without an `uploadid`, while a new one needs both ids.
    if (existingBookingId) openBooking({ ...labRequest, orderid: existingBookingId });
    else if (hasRequiredIds(labRequest)) startBooking(labRequest, 'filecard');
  };
  return (
    <RightButton
      label={buttonText}
      xClass={['btn005Right', existingBookingId ? 'green' : 'crimson']}
      analyticsID={analyticsID}
      onPress={withInternetCheck(() => runCustomOrDefaultAction({ defaultAction: openOrStartBooking }))}
    />
  );
}

/**
 * Orders the medicines together with their coupons. Its text names the claim deadline, for example
 * "Claim Sample by February 1, 2026".
 */
function ClaimCouponButton({ card, runCustomOrDefaultAction }: PrimaryButtonProps) {
  const { withInternetCheck, orderMedicines, isAddingToBasket } = useOrderFlows();
  // Until the patient has seen this guide, `ModalCheckTrigger` opens it instead of calling `onPress`.
  const couponGuideParams = {
    __modifierKey: ModalKeys.CouponRedemption,
    prescriptionDetails: paramsPayload(card),
  };
  // The deadline is computed from the rendered card, but the order below takes the coupons of the
  // latest card. A change of a coupon's name or status renders the card again and so updates both.
  const claimDeadline = formatClaimDeadline(getVisibleCoupons(card));
  const orderWithCoupons = (latestCard: FileCardProps) => {
    const prescription = paramsPayload(latestCard);
    if (hasRequiredIds(prescription)) orderMedicines(prescription, getVisibleCoupons(latestCard));
  };
  return (
    <ModalCheckTrigger guide={couponGuideParams}>
      <RightButton
        xClass={['btn005Right', 'crimson']}
        isLoading={isAddingToBasket}
        onPress={withInternetCheck(() => runCustomOrDefaultAction({ defaultAction: orderWithCoupons }))}
      >
        <Text xClass={['Button2', 'textCenter']}>{Language.get('txt339', { strings: [claimDeadline] })}</Text>
      </RightButton>
    </ModalCheckTrigger>
  );
}

/** A button that looks disabled can still be pressed. The card's custom action then explains the reason. */
function SelectFileButton({ card, runCustomOrDefaultAction }: PrimaryButtonProps) {
  // The check also covers the selector, so without a connection the custom action doesn't run and
  // the choice isn't made.
  const { withInternetCheck } = useOrderFlows();
  // A selector card has no order of its own to start, so without a `primaryOnPress` a press has no
  // effect.
  const doNothing = () => {};
  // The disabled look wins over a custom class, which applies only while the button looks enabled.
  const enabledClass = card.primaryButtonClass ?? 'btn005Right';
  return (
    <RightButton
      label={card.primaryButtonText}
      xClass={card.disablePrimaryButton ? 'btn005RightDisabled' : enabledClass}
      onPress={withInternetCheck(() => runCustomOrDefaultAction({ defaultAction: doNothing }))}
    />
  );
}

/**
 * The left button may shrink and the right one has a minimum width, so on a narrow card the "view"
 * button gives up space first.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  viewButton: { flexShrink: 1, borderTopWidth: 1, borderColor: Theme.Colors.brand.gray50 },
  // Prevents a third line in the label of the order button on a small phone.
  rightButton: { minWidth: 156, paddingHorizontal: 6 },
});
