import { useRoute } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import type { RouteName } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { CloudFilesTypes, getFileKind } from '@/modules/files/kinds';
import { useLabOffer } from '@/modules/files/ordering/labOffer';
import { useOrderFlows } from '@/modules/files/ordering/useOrderFlows';
import { ModalKeys } from '@/modules/modals/instructions/constants';
import { ModalCheckTrigger } from '@/modules/modals/instructions/ModalCheckTrigger';
import { partnerImages } from '@/modules/orders/partners/logos';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';
import { CouponOrderButton } from '@/modules/wallet/components/CouponOrderButton';
import { getCouponDetails } from '@/modules/wallet/components/couponDetails';
import { availableDefaultRedeemables } from '@/modules/wallet/coupons';
import { hasFSLE } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import type { ViewerParams } from '../types';
import { DefaultViewerButton } from './DefaultViewerButton';
import type { OrderButtonProps } from './types';

const useViewerParams = (): ViewerParams => useRoute().params ?? {};

/** Under a doctor's file: the step to which it leads. */
export const OrderButton = memo(function OrderButton(props: OrderButtonProps) {
  const params = useViewerParams();
  const Kind = kindOf(props, params);
  return Kind && <Kind {...props} coupons={props.coupons ?? params.coupons} />;
});

function kindOf(
  { sender, isNavigationPush, pagetype, channelid, token, coupons }: OrderButtonProps,
  params: ViewerParams,
) {
  const source = params.__viewerSource || params.source;
  const isToRead = params.cloudFileType === CloudFilesTypes.labresults || params.cloudFileType === CloudFilesTypes.educ;
  if (sender !== 'doctor' || isNavigationPush || isToRead || source === OrderScreenNames.LabOrderDetails) return null;
  if (source === Selectors.ItemSelector) return OrderButton__ItemSelector;
  const { orders } = getFileKind(pagetype || params.pagetype);
  if (channelid && token && !pagetype) return OrderButton__CustomFormViewer;
  switch (orders) {
    case 'both':
      return OrderButton__CustomFormViewer;
    case 'tests':
      return OrderButton__LabRequest;
    case 'medicines':
    case 'ask':
    case null:
      return coupons?.length ? OrderButton__Redeemables : DefaultViewerButton;
  }
}

function OrderButton__ItemSelector({ coupons, screenParams }: OrderButtonProps) {
  const { prevState, __sourceRequest, buttonText } = useViewerParams();
  const answer = __sourceRequest ? { [__sourceRequest]: screenParams } : screenParams;
  const choose = () => {
    // A screen that is only named is not open yet, and goes on with the file.
    if (prevState && !prevState.key) navigateOrReplace(navigationRef, prevState.name as RouteName, answer);
    else returnTo(prevState as OpenRoute<object>, answer);
  };
  const available = availableDefaultRedeemables(coupons);
  if (!available.length) return <Button xClass="btn001" title={buttonText || 'Select'} onPress={choose} />;
  const { img, couponTitle, couponSubtitle } = getCouponDetails(available).card;
  return (
    <CouponOrderButton
      {...{ img, couponTitle, couponSubtitle }}
      buttonText={Language.get('txt053')}
      customButtonXClass="btn004Blue"
      onPress={choose}
    />
  );
}

/** The app can't tell what a doctor's own form asks for. */
function OrderButton__CustomFormViewer({ screenParams }: OrderButtonProps) {
  const { whenOnline, orderMedicines, bookLabTest, loading } = useOrderFlows();
  return (
    <View style={styles.choices}>
      <ModalCheckTrigger guide={{ __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: screenParams }}>
        <Button
          xClass="btn004Blue"
          title={Language.get('txt304')}
          isLoading={loading}
          onPress={whenOnline(() => orderMedicines(screenParams))}
        />
      </ModalCheckTrigger>
      <Button
        xClass="btn004Green"
        title={Language.get('txt305')}
        onPress={whenOnline(() => bookLabTest(screenParams, 'order_button'))}
      />
    </View>
  );
}

function OrderButton__LabRequest(props: OrderButtonProps) {
  const { token, screenParams } = props;
  const { whenOnline, openLabOrder, bookLabTest } = useOrderFlows();
  const { title, buttonText, orderid } = useLabOffer(props);
  return (
    <CouponOrderButton
      img={partnerImages.variro}
      couponTitle={title}
      couponSubtitle={Language.get('txt251')}
      buttonText={buttonText}
      customButtonXClass={orderid ? 'btn004Green' : 'btn004Crimson'}
      onPress={whenOnline(() =>
        orderid ? openLabOrder({ orderid, token }) : bookLabTest(screenParams, 'order_button'),
      )}
    />
  );
}

function OrderButton__Redeemables(props: OrderButtonProps) {
  const { coupons, screenParams } = props;
  const { whenOnline, orderMedicines } = useOrderFlows();
  const { _couponType, claimBy, card } = getCouponDetails(availableDefaultRedeemables(coupons));
  if (!_couponType) return <DefaultViewerButton {...props} isBannerVisible={!hasFSLE(coupons)} />;
  const isSaxenda = _couponType === 'saxenda';
  return (
    <ModalCheckTrigger
      guide={{ __modifierKey: ModalKeys.CouponRedemption, prescriptionDetails: screenParams, isSaxenda }}
    >
      <CouponOrderButton {...card} onPress={whenOnline(() => orderMedicines(screenParams, coupons))}>
        {isSaxenda ? (
          <Text xClass={['Button2', 'white']}>Claim by {claimBy}</Text>
        ) : (
          <Text xClass={['Button2', 'textCenter']}>{Language.get('txt339', { strings: [claimBy] })}</Text>
        )}
      </CouponOrderButton>
    </ModalCheckTrigger>
  );
}

const styles = StyleSheet.create({
  choices: { alignItems: 'center', gap: 10, marginBottom: 18, pointerEvents: 'box-none' },
});
