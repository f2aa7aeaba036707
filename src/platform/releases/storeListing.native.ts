import axios from 'axios';
import { applicationId, nativeApplicationVersion } from 'expo-application';
import { Linking, Platform } from 'react-native';

import { settings } from '@/core/config';

import { isStoreVersionNewer } from './storeVersion';

const playStorePageURL = `${settings.storeURL}store/apps/details?id=${applicationId}`;
/** Returns JSON with the app's version and the URL of the app's page in the store. */
const appStoreLookupURL = `${settings.storeURL}lookup?bundleId=${applicationId}`;

/** Checks whether the app store has a newer version. Rejects if the store's response contains no version. */
export async function checkStore(): Promise<{ isNeeded: boolean }> {
  const url = Platform.OS === 'ios' ? appStoreLookupURL : playStorePageURL;
  return { isNeeded: await isStoreVersionNewer(url, nativeApplicationVersion ?? '') };
}

/** Opens the app's page in the store app, or in the browser if an Android phone has no store app. */
export async function openStorePage(): Promise<void> {
  if (Platform.OS === 'ios') {
    const { data: response } = await axios.get<{ results: { trackViewUrl: string }[] }>(appStoreLookupURL);
    await Linking.openURL(response.results[0]?.trackViewUrl ?? '');
    return;
  }
  await Linking.openURL(`market://details?id=${applicationId}`).catch(() => Linking.openURL(playStorePageURL));
}
