/*
 * Decides which button, if any, belongs below a file, and renders it. The decision has two steps:
 * `hasOrderButton` rules out files that can't be ordered from, and `getButtonComponent` then picks
 * one component from the props and the route params. Most of these components start an order or a
 * booking through `useOrderFlows`. `SelectFileButton` instead returns the file to the screen that
 * asked for it.
 */
import { useRoute } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import { navigationRef } from '@/core/navigation/references';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { CloudFilesTypes, getFileKind } from '@/modules/files/kinds';
import { useLabBooking } from '@/modules/files/ordering/labBooking';
import { useOrderFlows } from '@/modules/files/ordering/useOrderFlows';
import { ModalKeys } from '@/modules/modals/instructions/constants';
import { ModalCheckTrigger } from '@/modules/modals/instructions/ModalCheckTrigger';
import { partnerImages } from '@/modules/orders/partners/logos';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { ScreenNames as SelectorScreens } from '@/modules/selectors/routeNames';
import { CouponOrderButton } from '@/modules/wallet/components/CouponOrderButton';
import { getCouponDetails } from '@/modules/wallet/components/couponDetails';
import { availableDefaultRedeemables } from '@/modules/wallet/programmeCoupons';
import { hasFSLE } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import type { ViewerParams } from '../types';
import { DefaultViewerButton } from './DefaultViewerButton';
import type { OrderButtonProps } from './types';

/**
 * A route without params gives an empty object, so that callers can read or destructure the fields
 * without a check.
 */
const useViewerParams = (): ViewerParams => useRoute().params ?? {};

/** The button below a doctor's file, to order medicines or tests. Some files don't have this button. */
export const OrderButton = memo(function OrderButton(props: OrderButtonProps) {
  // The coupons of the route are only a fallback for a missing `coupons` prop. An empty array
  // counts as given, so it isn't replaced.
  const routeParams = useViewerParams();
  const ButtonComponent = getButtonComponent(props, routeParams);
  if (!ButtonComponent) return null;
  return <ButtonComponent {...props} coupons={props.coupons ?? routeParams.coupons} />;
});

/**
 * `__viewerSource` wins if a route has both fields.
 */
const getSourceScreen = (routeParams: ViewerParams) => routeParams.__viewerSource || routeParams.source;

/**
 * The file must come from a doctor and be neither a lab result nor educational material. Even then
 * there is no button if the patient came from an order, because the button would lead to ordering
 * from the same file again.
 */
function hasOrderButton(props: OrderButtonProps, routeParams: ViewerParams): boolean {
  const { sender, isNavigationPush: isOpenedFromOrder } = props;
  const { cloudFileType } = routeParams;
  const isLabResult = cloudFileType === CloudFilesTypes.labresults;
  const isEducationalMaterial = cloudFileType === CloudFilesTypes.educ;
  const isOrderableFile = sender === 'doctor' && !isLabResult && !isEducationalMaterial;
  const isOpenedFromLabOrder = getSourceScreen(routeParams) === OrderScreenNames.LabOrderDetails;
  return isOrderableFile && !isOpenedFromOrder && !isOpenedFromLabOrder;
}

/**
 * The order of the checks matters, because the first match wins. Selecting a file comes before all
 * kinds of ordering, and coupons count only for files whose kind hasn't already led to a button
 * with tests.
 */
function getButtonComponent(props: OrderButtonProps, routeParams: ViewerParams) {
  if (!hasOrderButton(props, routeParams)) return null;
  if (getSourceScreen(routeParams) === SelectorScreens.ItemSelector) return SelectFileButton;

  const { pagetype, channelid: chatChannelId, token: recordToken, coupons } = props;
  const isFromChat = !!chatChannelId && !!recordToken;
  // Looks only at the `pagetype` prop. A chat file without it gets both buttons, even if the route
  // params contain a page type.
  const isChatFileOfUnknownKind = isFromChat && !pagetype;
  if (isChatFileOfUnknownKind) return MedicineAndTestButtons;
  const documentType = pagetype || routeParams.pagetype;
  const { orderableItems } = getFileKind(documentType);
  if (orderableItems === 'medicinesAndTests') return MedicineAndTestButtons;
  if (orderableItems === 'tests') return LabTestButton;
  // A missing list and an empty list both lead to the default button, which still renders nothing
  // if the page type doesn't allow an order.
  if (coupons?.length) return CouponButton;
  return DefaultViewerButton;
}

/** Only the route of an open screen has a key. */
const isOpenRoute = (route: OpenRoute | { key?: undefined }): route is OpenRoute => !!route.key;

/** When pressed, sends the file in the viewer to the screen that asked the patient to select a file. */
function SelectFileButton({ coupons, screenParams: selectedFile }: OrderButtonProps) {
  const { prevState: requestingScreen, __sourceRequest: paramName, buttonText } = useViewerParams();
  // With a `paramName` such as "file", the screen receives `{ file: selectedFile }`. Without one,
  // the fields of the file become the params themselves.
  const resultParams = paramName ? { [paramName]: selectedFile } : selectedFile;
  const returnFile = () => {
    if (!requestingScreen) return;
    // A route with a key belongs to a screen that is already open, so the patient returns to
    // exactly that one. Without a key only the name is known, and the app navigates by name.
    if (isOpenRoute(requestingScreen)) returnTo(requestingScreen as OpenRoute<object>, resultParams);
    else navigateOrReplace(navigationRef, requestingScreen.name, resultParams);
  };

  // Coupons change only the look of the button. Both variants call `returnFile`, so neither starts
  // an order here.
  const availableCoupons = availableDefaultRedeemables(coupons);
  if (!availableCoupons.length) {
    return <Button xClass="btn001" title={buttonText || 'Select'} onPress={returnFile} />;
  }
  const { img, couponTitle, couponSubtitle } = getCouponDetails(availableCoupons).card;
  return (
    <CouponOrderButton
      img={img}
      couponTitle={couponTitle}
      couponSubtitle={couponSubtitle}
      buttonText={Language.get('txt053')}
      customButtonXClass="btn004Blue"
      onPress={returnFile}
    />
  );
}

/**
 * Two order buttons for a file that can contain both medicines and tests, such as a form that a doctor has designed.
 */
function MedicineAndTestButtons({ screenParams }: OrderButtonProps) {
  const { withInternetCheck, orderMedicines, bookLabTest, isAddingToBasket } = useOrderFlows();
  // Until the patient has seen this guide, `ModalCheckTrigger` opens it instead of calling `onPress`.
  const orderGuideParams = { __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: screenParams };
  // The guide wraps only the button for medicines; the button for tests calls its handler
  // directly. Both handlers go through `withInternetCheck`.
  return (
    <View style={styles.buttons}>
      <ModalCheckTrigger guide={orderGuideParams}>
        <Button
          xClass="btn004Blue"
          title={Language.get('txt304')}
          isLoading={isAddingToBasket}
          onPress={withInternetCheck(() => orderMedicines(screenParams))}
        />
      </ModalCheckTrigger>
      <Button
        xClass="btn004Green"
        title={Language.get('txt305')}
        onPress={withInternetCheck(() => bookLabTest(screenParams, 'order_button'))}
      />
    </View>
  );
}

/** Books the tests of a lab request, or opens the existing booking. */
function LabTestButton(props: OrderButtonProps) {
  const { token: recordToken, screenParams } = props;
  const { withInternetCheck, openLabBooking, bookLabTest } = useOrderFlows();
  const { title, buttonText, orderid: existingBookingId } = useLabBooking(props);
  // An existing booking must be opened rather than booked a second time. The same id also selects
  // the colour of the button below, so colour and action have to depend on the same condition.
  const handlePress = withInternetCheck(() => {
    if (existingBookingId) openLabBooking({ orderid: existingBookingId, token: recordToken });
    else bookLabTest(screenParams, 'order_button');
  });
  return (
    <CouponOrderButton
      img={partnerImages.variro}
      couponTitle={title}
      couponSubtitle={Language.get('txt251')}
      buttonText={buttonText}
      customButtonXClass={existingBookingId ? 'btn004Green' : 'btn004Crimson'}
      onPress={handlePress}
    />
  );
}

/** Orders the medicines of a prescription with its coupons. */
function CouponButton(props: OrderButtonProps) {
  const { coupons: allCoupons, screenParams } = props;
  const { withInternetCheck, orderMedicines } = useOrderFlows();
  const claimableCoupons = availableDefaultRedeemables(allCoupons);
  // The type, the deadline and the look of the button come from the claimable coupons only,
  // although `allCoupons` may contain others.
  const { _couponType: couponType, claimDeadline, card: buttonProps } = getCouponDetails(claimableCoupons);
  const hasCouponButton = couponType !== '';
  if (!hasCouponButton) {
    // An invitation to a programme isn't claimable, so search all coupons.
    const hasSensorProgramInvite = hasFSLE(allCoupons);
    // An invitation hides only the banner. The order button itself stays, and
    // `DefaultViewerButton` passes the setting on through `onBannerConfigChange`.
    return <DefaultViewerButton {...props} isBannerVisible={!hasSensorProgramInvite} />;
  }

  // Used twice: the guide receives it as a param, and it selects the wording and the text colour
  // of the deadline.
  const isSaxenda = couponType === 'saxenda';
  // Until the patient has seen this guide, `ModalCheckTrigger` opens it instead of calling `onPress`.
  const couponGuideParams = { __modifierKey: ModalKeys.CouponRedemption, prescriptionDetails: screenParams, isSaxenda };
  // `orderMedicines` selects the claimable coupons itself.
  const startOrder = withInternetCheck(() => orderMedicines(screenParams, allCoupons));
  return (
    <ModalCheckTrigger guide={couponGuideParams}>
      <CouponOrderButton {...buttonProps} onPress={startOrder}>
        {isSaxenda ? (
          <Text xClass={['Button2', 'white']}>Claim by {claimDeadline}</Text>
        ) : (
          <Text xClass={['Button2', 'textCenter']}>{Language.get('txt339', { strings: [claimDeadline] })}</Text>
        )}
      </CouponOrderButton>
    </ModalCheckTrigger>
  );
}

/**
 * With `box-none`, the container itself takes no touches. The gap between the buttons and the
 * space beside them let touches through to what lies behind, while the buttons still react.
 */
const styles = StyleSheet.create({
  buttons: { alignItems: 'center', gap: 10, marginBottom: 18, pointerEvents: 'box-none' },
});
