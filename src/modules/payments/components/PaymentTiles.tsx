import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { BusyOverlay } from '@/components/busy/BusyOverlay';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { isSecureURL } from '@/core/urls';
import { Language } from '@/texts/Language';

import { PaymentMethodKeys } from '../paymentMethods';
import { type PaymentTile, paymentTilesData, SpecialPaymentMethodsData, VisiblePaymentTiles } from './paymentTilesData';
import { type RunWithoutBillChanges, usePayment } from './usePayment';

type Props = {
  transactionID: string;
  /** The names of payment methods that this bill offers in addition to the standard ones. */
  specialPaymentMethods?: readonly string[];
  /** The gateway's page for the bill, which offers all payment methods. */
  _oldBillURL?: string;
  onRefetch?: () => void;
  /** Whether the amount is about to change. While this is true, the patient can't start a payment. */
  isBillChanging?: boolean;
  runWithoutBillChanges?: RunWithoutBillChanges;
};

const standardMethods = paymentTilesData.filter(({ id }) => VisiblePaymentTiles.includes(id));

/** Lets the patient choose a payment method. A press starts the payment and opens the page where the patient pays. */
export function PaymentTiles(props: Props) {
  const {
    transactionID,
    specialPaymentMethods,
    _oldBillURL: gatewayPageURL = '',
    onRefetch,
    isBillChanging,
    runWithoutBillChanges,
  } = props;
  const { pay, isPaymentStarting, openPage } = usePayment({
    billId: transactionID,
    onRefetch,
    runWithoutBillChanges,
  });
  // If a payment is starting, the pressed button already shows a spinner.
  const shouldShowSpinner = isBillChanging && !isPaymentStarting;
  return (
    <View style={styles.list}>
      <Headings heading={Language.get('txt487')} subheading={Language.get('txt488')} />
      {specialPaymentMethods?.map((methodName) => (
        <PaymentMethodTile
          key={methodName}
          title={methodName}
          label={`Pay through ${methodName}`}
          icon={SpecialPaymentMethodsData.get(methodName.toLowerCase())?.icon}
          onPress={() => pay(PaymentMethodKeys.Special, methodName)}
        />
      ))}
      {standardMethods.map(({ id, ...tileProps }) => (
        <PaymentMethodTile key={id} {...tileProps} onPress={() => pay(id)} />
      ))}
      {isSecureURL(gatewayPageURL) && (
        <Touchable role="link" style={styles.moreOptionsLink} onPress={() => openPage(gatewayPageURL)}>
          <Text xClass={['linkColor', 'textCenter']}>Click here to view more options</Text>
        </Touchable>
      )}
      {shouldShowSpinner && (
        <BusyOverlay style={styles.overlay}>
          <ActivityIndicator />
        </BusyOverlay>
      )}
    </View>
  );
}

type PaymentMethodTileProps = Omit<PaymentTile, 'id'> & { onPress: () => Promise<void> };

function PaymentMethodTile({ title, label, icon: Icon, onPress }: PaymentMethodTileProps) {
  const [handlePress, isPaymentStarting] = useAsyncAction(onPress);
  return (
    <ShadowPanel style={styles.tile} onPress={handlePress}>
      <View aria-hidden={!isPaymentStarting} style={styles.icon}>
        {isPaymentStarting && <ActivityIndicator showLogo={false} />}
        {!isPaymentStarting && Icon && <Icon width={48} height={48} />}
      </View>
      <View style={styles.texts}>
        <Text xClass="Title3">{title}</Text>
        <Text xClass="Body3">{label}</Text>
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  list: { gap: 15 },
  tile: { flexDirection: 'row', alignItems: 'center', paddingRight: 10 },
  icon: { width: 100, height: 75, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  moreOptionsLink: { paddingVertical: 12 },
  overlay: { backgroundColor: Theme.Colors.brand.white + Theme.decimalToHex(0.7) },
});
