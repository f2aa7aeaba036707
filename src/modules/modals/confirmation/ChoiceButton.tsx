/*
 * Renders a `Button` with `onlyOnce` set after the other props, so callers can't turn it off, and
 * adds `btn004Disabled` while disabled.
 */
import { Button, type ButtonProps } from '@/components/buttons/Button';
import type { ButtonClass } from '@/components/buttons/buttonClasses';

type Props = ButtonProps & { xClass: ButtonClass };

export const ChoiceButton = ({ xClass, disabled = false, ...buttonProps }: Props) => (
  <Button {...buttonProps} onlyOnce disabled={disabled} xClass={disabled ? [xClass, 'btn004Disabled'] : xClass} />
);
