import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { Theme } from '@/components/theme/Theme';

/** `CrossCircleIcon` without the padding. */
export const CircledCrossIcon = ({ color = Theme.Colors.brand.watermelon }: { color?: string }) => (
  <CrossCircleIcon color={color} viewBox="5 5 26 26" />
);
