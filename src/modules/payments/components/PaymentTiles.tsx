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
import { usePayment, type WhileBillStays } from './usePayment';

type Props = {
  transactionID: string;
  specialPaymentMethods?: readonly string[];
  /** The bill's own page, with every method that the gateway has. */
  _oldBillURL?: string;
  onRefetch?: () => void;
  /** Whether the bill's sum is about to change. Nobody pays the one from before. */
  isBillChanging?: boolean;
  whileBillStays?: WhileBillStays;
};

const standardTiles = paymentTilesData.filter(({ id }) => VisiblePaymentTiles.includes(id));

export function PaymentTiles({ transactionID, specialPaymentMethods, _oldBillURL = '', ...bill }: Props) {
  const { pay, isStarting, openPage } = usePayment(transactionID, bill.onRefetch, bill.whileBillStays);
  return (
    <View style={styles.list}>
      <Headings heading={Language.get('txt487')} subheading={Language.get('txt488')} />
      {specialPaymentMethods?.map((name) => (
        <Tile
          key={name}
          title={name}
          label={`Pay through ${name}`}
          icon={SpecialPaymentMethodsData.get(name.toLowerCase())?.icon}
          onPress={() => pay(PaymentMethodKeys.Special, name)}
        />
      ))}
      {standardTiles.map(({ id, ...tile }) => (
        <Tile key={id} {...tile} onPress={() => pay(id)} />
      ))}
      {isSecureURL(_oldBillURL) && (
        <Touchable role="link" style={styles.more} onPress={() => openPage(_oldBillURL)}>
          <Text xClass={['linkColor', 'textCenter']}>Click here to view more options</Text>
        </Touchable>
      )}
      {bill.isBillChanging && !isStarting && (
        <BusyOverlay style={styles.cover}>
          <ActivityIndicator />
        </BusyOverlay>
      )}
    </View>
  );
}

type TileProps = Omit<PaymentTile, 'id'> & { onPress: () => Promise<void> };

function Tile({ title, label, icon: Logo, onPress }: TileProps) {
  const [start, isStarting] = useAsyncAction(onPress);
  return (
    <ShadowPanel style={styles.tile} onPress={start}>
      <View aria-hidden={!isStarting} style={styles.logo}>
        {isStarting ? <ActivityIndicator showLogo={false} /> : Logo && <Logo width={48} height={48} />}
      </View>
      <View style={styles.words}>
        <Text xClass="Title3">{title}</Text>
        <Text xClass="Body3">{label}</Text>
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  list: { gap: 15 },
  tile: { flexDirection: 'row', alignItems: 'center', paddingRight: 10 },
  logo: { width: 100, height: 75, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1, gap: 2 },
  more: { paddingVertical: 12 },
  cover: { backgroundColor: Theme.Colors.brand.white + Theme.decimalToHex(0.7) },
});
