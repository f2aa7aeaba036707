import Ticket from '@tabler/icons/outline/ticket.svg';
import Wallet from '@tabler/icons/outline/wallet.svg';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';

const illustrationSize = 115;
/** Height of the top bar and the tab menu. */
const barsHeight = 136;

export function WalletEmptyState({ text, fullScreen }: { text: string; fullScreen?: boolean }) {
  const { height } = useWindowDimensions();
  const marginTop = Math.max(0, (height - barsHeight) / 2 - illustrationSize - 25);
  return (
    <View style={[styles.column, fullScreen && { marginTop }]}>
      <LineIllustration drawing={Wallet} badge={Ticket} size={illustrationSize} />
      <Text xClass={['Paragraph1', 'gray200', 'textCenter']}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ column: { alignItems: 'center', gap: 12, paddingHorizontal: 40 } });
