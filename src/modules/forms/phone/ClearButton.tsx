import { Touchable } from '@/components/buttons/Touchable';
import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { Theme } from '@/components/theme/Theme';

/** The negative margin keeps the field at the same height when the button appears. */
const buttonStyle = { width: 24, height: 24, marginVertical: -4 };

export const ClearButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable aria-label="Clear" onPress={onPress} hitSlop={10} style={buttonStyle}>
    <CrossCircleIcon color={Theme.Colors.brand.gray900} />
  </Touchable>
);
