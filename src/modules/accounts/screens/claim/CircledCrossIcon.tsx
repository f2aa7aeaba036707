import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { Theme } from '@/components/theme/Theme';

/** The icon of a button that deletes a row. Without the padding of `CrossCircleIcon`. */
export const CircledCrossIcon = ({ color = Theme.Colors.brand.watermelon }: { color?: string }) => (
  <CrossCircleIcon color={color} viewBox="5 5 26 26" />
);
