/*
 * Hands content to other apps on a phone, either through a URL that one app opens or through the
 * system's share sheet.
 */
import { Linking, Share } from 'react-native';

import { query } from '@/core/requests/path';

import { toFileURL } from '../files/fileURL';

type Content = { message?: string; url?: string };

export async function shareTo(app: 'facebook' | 'sms', { message, url }: Content): Promise<void> {
  // The URL has no recipient. Only `message` goes into it, because `url` is used for Facebook
  // alone.
  const smsURL = `sms:${query({ body: message })}`;
  const facebookURL = `https://www.facebook.com/sharer/sharer.php${query({ u: url, quote: message })}`;
  await Linking.openURL(app === 'sms' ? smsURL : facebookURL);
}

export const shareMessage = (message: string): Promise<unknown> => Share.share({ message });

/** Opens the share sheet for a screenshot. `path` is the result of `captureView`. */
export async function sharePicture(path: string, _name: string): Promise<void> {
  // Loaded at the first call, so importing this module doesn't load the package.
  const { shareAsync }: typeof import('expo-sharing') = require('expo-sharing');
  await shareAsync(toFileURL(path), { mimeType: 'image/png' });
}
