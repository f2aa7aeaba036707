import Ticket from '@tabler/icons/outline/ticket.svg';
import Wallet from '@tabler/icons/outline/wallet.svg';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';

const illustrationSize = 115;
const topBarAndTabMenuHeight = 136;
const spaceBetweenIllustrationAndMiddle = 25;

type Props = {
  text: string;
  /** Shows the illustration and the text in the middle of the screen. */
  fullScreen?: boolean;
};

export function WalletEmptyState({ text, fullScreen }: Props) {
  const { height: screenHeight } = useWindowDimensions();
  const freeHeight = screenHeight - topBarAndTabMenuHeight;
  // The illustration ends above the middle, so that the text starts near the middle.
  const illustrationBottom = freeHeight / 2 - spaceBetweenIllustrationAndMiddle;
  const marginTop = Math.max(0, illustrationBottom - illustrationSize);
  return (
    <View style={[styles.column, fullScreen && { marginTop }]}>
      <LineIllustration drawing={Wallet} badge={Ticket} size={illustrationSize} />
      <Text xClass={['Paragraph1', 'gray200', 'textCenter']}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ column: { alignItems: 'center', gap: 12, paddingHorizontal: 40 } });
