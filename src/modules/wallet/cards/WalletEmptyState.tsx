import Ticket from '@tabler/icons/outline/ticket.svg';
import Wallet from '@tabler/icons/outline/wallet.svg';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';

const size = 115;
/** What the top bar and a tab menu take. */
const barsHeight = 136;

export function WalletEmptyState({ text, fullScreen }: { text: string; fullScreen?: boolean }) {
  const { height } = useWindowDimensions();
  return (
    <View style={[styles.column, fullScreen && { marginTop: Math.max(0, (height - barsHeight) / 2 - size - 25) }]}>
      <LineIllustration drawing={Wallet} badge={Ticket} size={size} />
      <Text xClass={['Paragraph1', 'gray200', 'textCenter']}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ column: { alignItems: 'center', gap: 12, paddingHorizontal: 40 } });
