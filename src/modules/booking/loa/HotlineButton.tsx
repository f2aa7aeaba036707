import Phone from '@tabler/icons/outline/phone.svg';

import { Button, type ButtonProps } from '@/components/buttons/Button';
import { Theme } from '@/components/theme/Theme';
import { Language } from '@/texts/Language';

export const getHotlineTitle = (insurerName?: string) => Language.get('txt446__stringOnly', { strings: [insurerName] });

export const HotlineButton = ({ insurerName, ...buttonProps }: ButtonProps & { insurerName?: string }) => (
  <Button
    xClass="btn008"
    title={getHotlineTitle(insurerName)}
    numberOfLines={2}
    headChildren={<Phone aria-hidden width={20} height={20} color={Theme.Colors.brand.white} />}
    textStyle={{ flexShrink: 1, textAlign: 'center', color: Theme.Colors.brand.white }}
    style={{ flexDirection: 'row', gap: 8, maxWidth: '100%' }}
    {...buttonProps}
  />
);
