import Ticket from '@tabler/icons/outline/ticket.svg';
import Wallet from '@tabler/icons/outline/wallet.svg';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';

const illustrationSize = 115;
/** The height of the top bar and the tab menu. */
const barsHeight = 136;
/** With `fullScreen`, the illustration ends at this distance above the middle of the space below the bars. */
const distanceAboveMiddle = 25;

type Props = {
  text: string;
  /** Shows the illustration and the text in the middle of the screen. */
  fullScreen?: boolean;
};

export function WalletEmptyState({ text, fullScreen }: Props) {
  const { height: screenHeight } = useWindowDimensions();
  // Distances from the lower edge of the bars.
  const middleY = (screenHeight - barsHeight) / 2;
  const illustrationBottomY = middleY - distanceAboveMiddle;
  const illustrationTopY = illustrationBottomY - illustrationSize;
  const marginTop = Math.max(0, illustrationTopY);
  return (
    <View style={[styles.column, fullScreen && { marginTop }]}>
      <LineIllustration drawing={Wallet} badge={Ticket} size={illustrationSize} />
      <Text xClass={['Paragraph1', 'gray200', 'textCenter']}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ column: { alignItems: 'center', gap: 12, paddingHorizontal: 40 } });
