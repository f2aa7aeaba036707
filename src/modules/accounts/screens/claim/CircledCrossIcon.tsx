import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { Theme } from '@/components/theme/Theme';

/** The sign for deleting a row: the kit's cross without the room around it. */
export const CircledCrossIcon = ({ color = Theme.Colors.brand.watermelon }: { color?: string }) => (
  <CrossCircleIcon color={color} viewBox="5 5 26 26" />
);
