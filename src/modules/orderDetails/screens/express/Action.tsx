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

/** An action under an express booking's status. */
export const Action = ({ name, isPrimary, ...button }: Props) => (
  <RowButton
    xClass={button.disabled ? 'btn004Disabled' : isPrimary ? 'btn004Blue' : 'btn004Unselected'}
    title={Language.get(titles[name])}
    analyticsID={`HPEOrderDetails_${name}Button`}
    {...button}
  />
);
