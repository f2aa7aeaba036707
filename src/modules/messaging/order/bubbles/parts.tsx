import type { ReactNode } from 'react';

import type { ButtonProps } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { genericCopy } from '@/core/genericCopy';
import { LinkingOpen } from '@/core/links';
import { getLinkType } from '@/modules/orders/PaymentLink';

import { BubbleButton } from '../../bubbles/parts';

export const Paragraph = ({ children }: { children: ReactNode }) => (
  <Text selectable xClass="Paragraph1">
    {children}
  </Text>
);

export const Bold = ({ children }: { children: ReactNode }) => <Text xClass={['Paragraph1', 'bold']}>{children}</Text>;

export const LinkText = ({ children, onPress }: { children: string; onPress: () => void }) => (
  <Text role="link" selectable xClass={['Paragraph1', 'Hyperlink2', 'dodgerBlue']} onPress={onPress}>
    {children}
  </Text>
);

export const PrimaryButton = (props: ButtonProps) => <BubbleButton {...props} xClass="btn004Blue" />;

export const getSalutation = (firstName: string) => (firstName ? `Hi, ${firstName}` : 'Hi');

/** Opens a link from a message. If the link isn't safe to open, copies the link to the clipboard. */
export const openOrCopyLink = (url: string) => (getLinkType(url) === 'text' ? genericCopy(url) : LinkingOpen({ url }));
