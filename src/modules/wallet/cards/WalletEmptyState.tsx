import Ticket from '@tabler/icons/outline/ticket.svg';
import Wallet from '@tabler/icons/outline/wallet.svg';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';

const illustrationSize = 115;
const topBarAndTabMenuHeight = 136;
/** The space between the illustration and the middle of the screen. */
const gapAboveMiddle = 25;

type Props = {
  text: string;
  /** Shows the illustration and the text in the middle of the screen. */
  fullScreen?: boolean;
};

export function WalletEmptyState({ text, fullScreen }: Props) {
  const { height: screenHeight } = useWindowDimensions();
  const freeHeight = screenHeight - topBarAndTabMenuHeight;
  // The text starts near the middle of the space below the bars.
  const marginTop = Math.max(0, freeHeight / 2 - gapAboveMiddle - illustrationSize);
  return (
    <View style={[styles.column, fullScreen && { marginTop }]}>
      <LineIllustration drawing={Wallet} badge={Ticket} size={illustrationSize} />
      <Text xClass={['Paragraph1', 'gray200', 'textCenter']}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ column: { alignItems: 'center', gap: 12, paddingHorizontal: 40 } });
