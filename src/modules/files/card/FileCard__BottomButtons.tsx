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
import { shownCoupons } from './cardCoupons';
import { paramsPayload } from './paramsPayload';
import type { DrawnCard, FileCardProps } from './types';

/** "View", and beside it the step to which the file leads. */
export function FileCard__BottomButtons(drawn: DrawnCard) {
  const Primary = primaryButtonOf(drawn.card);
  if (!Primary) return null;
  return (
    <View style={styles.row}>
      {/* The card under it takes the press. */}
      <TouchablePanel aria-hidden xClass="btn005Left" title={Language.get('txt060')} style={styles.view} />
      <Primary {...drawn} />
    </View>
  );
}

function primaryButtonOf(card: FileCardProps) {
  const { orders } = getFileKind(card.pagetype);
  if (card.showButtons === false || (orders === 'tests' && card.labresultid)) return;
  if (card.source === Selectors.ItemSelector) return FileCard__ItemSelectorButton;
  switch (orders) {
    case 'tests':
      return FileCard__HPButton;
    case 'medicines':
    case 'ask':
      return shownCoupons(card).length ? FileCard__DevudorButton : FileCard__DefaultButton;
    case 'both':
    case null:
      return;
  }
}

/** A press needs a connection, and the listing screen may take it over. */
function usePrimaryPress(current: DrawnCard['current']) {
  const flows = useOrderFlows();
  const press = (action?: (file: ViewerParams) => void) =>
    flows.whenOnline(() => {
      const props = current();
      if (props.primaryOnPress) props.primaryOnPress({ props, _getParamsPayload: () => paramsPayload(current()) });
      else action?.(paramsPayload(props));
    });
  return { ...flows, press };
}

const isOrderable = ({ uploadid, token }: ViewerParams) => !!uploadid && !!token;

const RightButton = ({ label, ...button }: ButtonProps & { label?: string }) => (
  <Button xClass="btn005Right" loadingColor="white" style={styles.right} aria-label={label} {...button}>
    {button.children ?? <Text xClass={['Button2', 'whiteColor', 'textCenter']}>{label}</Text>}
  </Button>
);

/** While the pharmacy's hours are unknown it names no day. */
const orderTitle = (isSameDay?: boolean) =>
  isSameDay === undefined ? 'Press to Order' : Language.get(isSameDay ? 'txt265' : 'txt250');

function FileCard__DefaultButton({ card, current }: DrawnCard) {
  const { press, orderMedicines, chooseOrderType, loading } = usePrimaryPress(current);
  const isSameDay = DeliveryHours.useValue(({ ready, data }) => (ready ? data.isSameDay : undefined));
  const isForMedicines = getFileKind(card.pagetype).orders === 'medicines';
  const guide = { __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: paramsPayload(card) };
  return (
    <ModalCheckTrigger guide={isForMedicines ? guide : undefined}>
      <RightButton
        label={orderTitle(isSameDay)}
        analyticsID={useAnalyticsScreenID('_PrescriptionCard_OrderButton')}
        isLoading={loading}
        onPress={press((file) => isOrderable(file) && (isForMedicines ? orderMedicines : chooseOrderType)(file))}
      />
    </ModalCheckTrigger>
  );
}

function FileCard__HPButton({ card, current }: DrawnCard) {
  const { press, openLabOrder, bookLabTest } = usePrimaryPress(current);
  const { buttonText, orderid } = useLabOffer(card);
  return (
    <RightButton
      label={buttonText}
      xClass={['btn005Right', orderid ? 'green' : 'crimson']}
      analyticsID={useAnalyticsScreenID(`_LabRequestCard_${orderid ? 'View' : 'Get'}CouponButton`)}
      onPress={press((file) =>
        orderid ? openLabOrder({ ...file, orderid }) : isOrderable(file) && bookLabTest(file, 'filecard'),
      )}
    />
  );
}

function FileCard__DevudorButton({ card, current }: DrawnCard) {
  const { press, orderMedicines, loading } = usePrimaryPress(current);
  return (
    <ModalCheckTrigger guide={{ __modifierKey: ModalKeys.CouponRedemption, prescriptionDetails: paramsPayload(card) }}>
      <RightButton
        xClass={['btn005Right', 'crimson']}
        isLoading={loading}
        onPress={press((file) => isOrderable(file) && orderMedicines(file, shownCoupons(current())))}
      >
        <Text xClass={['Button2', 'textCenter']}>
          {Language.get('txt339', { strings: [formatClaimDeadline(shownCoupons(card))] })}
        </Text>
      </RightButton>
    </ModalCheckTrigger>
  );
}

/** It can be pressed also where it looks disabled, so that the selector can tell why. */
function FileCard__ItemSelectorButton({ card, current }: DrawnCard) {
  const { press } = usePrimaryPress(current);
  const look = card.disablePrimaryButton ? 'btn005RightDisabled' : (card.primaryButtonClass ?? 'btn005Right');
  return <RightButton label={card.primaryButtonText} xClass={look} onPress={press()} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  view: { flexShrink: 1, borderTopWidth: 1, borderColor: Theme.Colors.brand.gray50 },
  // Half of a small phone's card would break the order button's title into three lines.
  right: { minWidth: 156, paddingHorizontal: 6 },
});
