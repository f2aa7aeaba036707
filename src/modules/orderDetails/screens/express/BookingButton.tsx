import type { ButtonProps } from '@/components/buttons/Button';
import { Language } from '@/texts/Language';

import { RowButton } from '../../blocks/ButtonRow';

const titles = {
  Message: 'txt814',
  PayNow: 'txt519',
  RequestChanges: 'txt818',
  ViewResults: 'txt840',
  Cancel: 'txt269',
  Report: 'txt830',
} as const;

type Props = ButtonProps & { name: keyof typeof titles; isPrimary?: boolean };

export function BookingButton({ name: actionName, isPrimary, ...buttonProps }: Props) {
  const enabledClass = isPrimary ? 'btn004Blue' : 'btn004Unselected';
  return (
    <RowButton
      xClass={buttonProps.disabled ? 'btn004Disabled' : enabledClass}
      title={Language.get(titles[actionName])}
      analyticsID={`HPEOrderDetails_${actionName}Button`}
      {...buttonProps}
    />
  );
}
