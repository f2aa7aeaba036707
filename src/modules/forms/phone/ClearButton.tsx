import { Touchable } from '@/components/buttons/Touchable';
import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { Theme } from '@/components/theme/Theme';

/** Taller than the text beside it, whose field must not grow when this appears. */
const size = { width: 24, height: 24, marginVertical: -4 };

export const ClearButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable aria-label="Clear" onPress={onPress} hitSlop={10} style={size}>
    <CrossCircleIcon color={Theme.Colors.brand.gray900} />
  </Touchable>
);
