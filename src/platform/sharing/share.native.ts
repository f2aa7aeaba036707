import { Linking, Share } from 'react-native';

import { query } from '@/core/requests/path';

import { toFileURL } from '../files/fileURL';

/** Hands a message straight to another app. */
export async function shareTo(app: 'facebook' | 'sms', content: { message?: string; url?: string }): Promise<void> {
  const { message, url } = content;
  await Linking.openURL(
    app === 'sms'
      ? `sms:${query({ body: message })}`
      : `https://www.facebook.com/sharer/sharer.php${query({ u: url, quote: message })}`,
  );
}

/** Opens the system's share sheet. */
export const shareMessage = (message: string): Promise<unknown> => Share.share({ message });

/** Hands a captured picture to the system's share sheet. */
export async function sharePicture(picture: string, _name: string): Promise<void> {
  const { shareAsync }: typeof import('expo-sharing') = require('expo-sharing');
  await shareAsync(toFileURL(picture), { mimeType: 'image/png' });
}
