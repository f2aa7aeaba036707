import { useEffect, useMemo } from 'react';

import { Button } from '@/components/buttons/Button';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useTimeout } from '@/core/hooks/timers';
import { logEvent } from '@/core/logging/logging';
import { store } from '@/core/store/store';
import { allowedPageTypesForButtons } from '@/modules/files/kinds';
import { useOrderFlows } from '@/modules/files/ordering/useOrderFlows';
import { ModalKeys } from '@/modules/modals/instructions/constants';
import { ModalCheckTrigger } from '@/modules/modals/instructions/ModalCheckTrigger';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { DeliveryHours } from '@/modules/orders/provider/DeliveryHours';

import { DiroriPurple1, DiroriPurple2 } from './DiroriPurple';
import { defaultBannerConfig, type OrderButtonProps } from './types';

type Props = OrderButtonProps & { isBannerVisible?: boolean };

/** Buttons in the design of a partner, by the value of the feature flag `app_ordernowbtn`. */
const partnerButtons = new Map([
  ['dirori_purple_1', DiroriPurple1],
  ['dirori_purple_2', DiroriPurple2],
]);

/** The `experimentType` in analytics events if the feature flag `app_ordernowbtn` has no value. */
const noExperiment = 'null';

const deliveryHoursRefreshDelayMs = 1000;

/** The button "Order Now". Renders nothing if the patient can't order anything with the file. */
export const DefaultViewerButton = (props: Props) =>
  allowedPageTypesForButtons(props.pagetype) && <OrderNowButton {...props} />;

function OrderNowButton(props: Props) {
  const { uploadid, token: recordToken, screenParams, onBannerConfigChange, isBannerVisible = true } = props;
  const isBasketEnabled = useFeatureFlagSelector((flags) => flags.app_vxpharmacyv35);
  const experimentType = useFeatureFlagSelector((flags) => flags.app_ordernowbtn) || noExperiment;
  const { orderMedicines, isAddingToBasket } = useOrderFlows();
  const PartnerButton = partnerButtons.get(experimentType);

  const eventParameters = useMemo(
    () => ({
      experimentType,
      uploadid: uploadid || 'unknown',
      token: recordToken || 'unknown',
      reason: 'pssbl:',
      overall: 'length:0_exp:0',
    }),
    [experimentType, uploadid, recordToken],
  );
  useEffect(() => logEvent('DefaultViewerButton_See')(eventParameters), [eventParameters]);

  // Refresh the delivery hours before the patient returns to the list of files, where the order buttons use them.
  const refreshDeliveryHours = DeliveryHours.useValue((deliveryHours) => deliveryHours.func__Refresh);
  useTimeout(deliveryHoursRefreshDelayMs, refreshDeliveryHours);

  useEffect(() => {
    const isDefaultButton = !PartnerButton;
    onBannerConfigChange?.({
      isBannerVisible: isBannerVisible && isDefaultButton,
      lastComponentFloating: isDefaultButton,
    });
    return () => onBannerConfigChange?.(defaultBannerConfig);
  }, [onBannerConfigChange, isBannerVisible, PartnerButton]);

  const logPress = () => logEvent('DefaultViewerButton_Press')(eventParameters);
  const startOrder = () => {
    if (isAddingToBasket) return;
    logPress();
    if (isBasketEnabled && experimentType !== noExperiment) store.dispatch(Pharmacy.addReferrers(experimentType));
    orderMedicines(screenParams);
  };
  // Until the patient has seen this guide, `ModalCheckTrigger` opens it instead of calling `onPress`.
  const orderGuideParams = { __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: screenParams };
  return (
    <ModalCheckTrigger guide={orderGuideParams} preOnPress={logPress}>
      {PartnerButton ? (
        <PartnerButton onPress={startOrder} />
      ) : (
        <Button xClass="btn001" title="Order Now" isLoading={isAddingToBasket} onPress={startOrder} />
      )}
    </ModalCheckTrigger>
  );
}
