import MessageCircle from '@tabler/icons/outline/message-circle.svg';
import MessageDots from '@tabler/icons/outline/message-dots.svg';
import PhoneCall from '@tabler/icons/outline/phone-call.svg';
import ThumbUp from '@tabler/icons/outline/thumb-up.svg';
import type { ComponentType } from 'react';
import type { SvgProps } from 'react-native-svg';

import { Theme } from '@/components/theme/Theme';
import { systemName } from '@/platform/device/device';
import { shareTo } from '@/platform/sharing/share';
import { canOpenLink, openLink } from '@/platform/web/links';

import type { ShareData } from './types';

type ExternalApp = { Icon: ComponentType<SvgProps>; color: string; share: (data: ShareData) => Promise<void> };

/** Somebody who doesn't have the app is left with the copied message. */
async function openWith(link: string, text: string | undefined) {
  const address = text && link + encodeURIComponent(text);
  if (address && (await canOpenLink(address))) await openLink(address);
}

const { azure, dodgerblue, purple, green } = Theme.Colors.brand;

/** Where a recommendation can go, in the order of the buttons. */
export const externalApps = {
  Facebook: { Icon: ThumbUp, color: azure, share: (data) => shareTo('facebook', data) },
  Messenger: {
    Icon: MessageCircle,
    color: dodgerblue,
    share: ({ url }) => openWith('fb-messenger://share/?link=', url),
  },
  Viber: {
    Icon: PhoneCall,
    color: purple,
    share: ({ message, url }) => openWith('viber://forward?text=', message || url),
  },
  SMS: {
    Icon: MessageDots,
    color: green,
    share: ({ message, url }) =>
      systemName === 'ios' ? openWith('sms:&body=', message || url) : shareTo('sms', { message }),
  },
} satisfies Record<string, ExternalApp>;

export type ExternalAppName = keyof typeof externalApps;

export const externalAppList = Object.keys(externalApps) as ExternalAppName[];
