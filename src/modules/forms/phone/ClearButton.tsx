import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';
import { CrossCircleIcon } from '@/components/widgets/CrossCircleIcon';

export const ClearButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable aria-label="Clear" onPress={onPress} hitSlop={10} style={{ width: 24, height: 24 }}>
    <CrossCircleIcon color={Theme.Colors.brand.gray900} />
  </Touchable>
);
