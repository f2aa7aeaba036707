/*
 * Defines the icon, colour and share action of each app button. Facebook and, outside iOS, SMS go
 * through `shareTo`, while the others put the text into a link and open it. The names and their
 * type are derived from this one table, so a new entry also adds a button.
 */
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

type ExternalApp = {
  Icon: ComponentType<SvgProps>;
  color: string;
  /**
   * If this promise rejects, `ExternalAppLink` logs the failure and shows an error.
   */
  share: (data: ShareData) => Promise<void>;
};

/** If the other app isn't installed, nothing opens. The patient can still paste the text, which was copied before. */
async function openApp(urlPrefix: string, text: string | undefined) {
  if (!text) return;
  // Without the encoding, a `&` or `#` in the text would end the parameter early. For example,
  // `a&b` becomes `a%26b`.
  const url = urlPrefix + encodeURIComponent(text);
  if (await canOpenLink(url)) await openLink(url);
}

const { azure, dodgerblue, purple, green } = Theme.Colors.brand;

/** The apps with which a patient can share a recommendation, in the order of their buttons. */
export const externalApps = {
  Facebook: { Icon: ThumbUp, color: azure, share: (data) => shareTo('facebook', data) },
  Messenger: {
    Icon: MessageCircle,
    color: dodgerblue,
    share: ({ url }) => openApp('fb-messenger://share/?link=', url),
  },
  Viber: {
    Icon: PhoneCall,
    color: purple,
    share: ({ message, url }) => openApp('viber://forward?text=', message || url),
  },
  SMS: {
    Icon: MessageDots,
    color: green,
    share({ message, url }) {
      if (systemName === 'ios') return openApp('sms:&body=', message || url);
      return shareTo('sms', { message });
    },
  },
} satisfies Record<string, ExternalApp>;

export type ExternalAppName = keyof typeof externalApps;

/**
 * `Object.keys` returns string keys in the order in which they were added, so the buttons follow
 * the table. The cast is needed because its return type is `string[]`.
 */
export const externalAppList = Object.keys(externalApps) as ExternalAppName[];
