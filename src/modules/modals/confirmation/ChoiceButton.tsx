import { Button, type ButtonProps } from '@/components/buttons/Button';
import type { ButtonClass } from '@/components/buttons/buttonClasses';

/** Acts on its first press only. */
export const ChoiceButton = ({ xClass, disabled = false, ...button }: ButtonProps & { xClass: ButtonClass }) => (
  <Button {...button} onlyOnce disabled={disabled} xClass={disabled ? [xClass, 'btn004Disabled'] : xClass} />
);
