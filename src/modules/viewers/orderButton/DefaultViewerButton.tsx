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
import { type OrderButtonProps, withoutBanner } from './types';

type Props = OrderButtonProps & { isBannerVisible?: boolean };

const partnerDesigns = new Map([
  ['dirori_purple_1', DiroriPurple1],
  ['dirori_purple_2', DiroriPurple2],
]);

/** In milliseconds. */
const refreshPause = 1000;

/** "Order Now", under a file by which medicines can be ordered. */
export const DefaultViewerButton = (props: Props) =>
  allowedPageTypesForButtons(props.pagetype) && <OrderNow {...props} />;

function OrderNow({ uploadid, token, screenParams, buttonTypeSideEffect, isBannerVisible = true }: Props) {
  const hasBasket = useFeatureFlagSelector((flags) => flags.app_vxpharmacyv35);
  const experimentType = useFeatureFlagSelector((flags) => flags.app_ordernowbtn) || 'null';
  const { orderMedicines, loading } = useOrderFlows();
  const Design = partnerDesigns.get(experimentType);

  const counted = useMemo(
    () => ({
      experimentType,
      uploadid: uploadid || 'unknown',
      token: token || 'unknown',
      reason: 'pssbl:',
      overall: 'length:0_exp:0',
    }),
    [experimentType, uploadid, token],
  );
  useEffect(() => logEvent('DefaultViewerButton_See')(counted), [counted]);

  const refreshHours = DeliveryHours.useValue((hours) => hours.func__Refresh);
  useTimeout(refreshPause, refreshHours);

  useEffect(() => {
    buttonTypeSideEffect?.({ isBannerVisible: isBannerVisible && !Design, lastComponentFloating: !Design });
    return () => buttonTypeSideEffect?.(withoutBanner);
  }, [buttonTypeSideEffect, isBannerVisible, Design]);

  const countPress = () => logEvent('DefaultViewerButton_Press')(counted);
  const order = () => {
    if (loading) return;
    countPress();
    if (hasBasket && experimentType !== 'null') store.dispatch(Pharmacy.addReferrers(experimentType));
    orderMedicines(screenParams);
  };
  return (
    <ModalCheckTrigger
      guide={{ __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: screenParams }}
      preOnPress={countPress}
    >
      {Design ? (
        <Design onPress={order} />
      ) : (
        <Button xClass="btn001" title="Order Now" isLoading={loading} onPress={order} />
      )}
    </ModalCheckTrigger>
  );
}
