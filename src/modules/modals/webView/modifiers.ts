import type { ModifierTable } from '@/core/modifiers/types';

import { ModalKeys } from './constants';
import type { WebViewKey } from './types';

export const Modifiers: ModifierTable<WebViewKey> = {
  [ModalKeys.ProfileAnnouncement]: () => require('@/modules/doctors/modifiers/ProfileAnnouncement').ProfileAnnouncement,
  [ModalKeys.YoutubeEmbed]: () => require('./YoutubeEmbed').YoutubeEmbed,
};
