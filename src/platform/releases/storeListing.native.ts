import axios from 'axios';
import { applicationId, nativeApplicationVersion } from 'expo-application';
import { Linking, Platform } from 'react-native';

import { settings } from '@/core/config';

import { isStoreVersionNewer } from './listedVersion';

const page = `${settings.storeURL}store/apps/details?id=${applicationId}`;
const lookup = `${settings.storeURL}lookup?bundleId=${applicationId}`;

/** Whether the store lists a build that the installed one should be updated to. Fails when the store doesn't tell. */
export const checkStore = async () => ({
  isNeeded: await isStoreVersionNewer(Platform.OS === 'ios' ? lookup : page, nativeApplicationVersion ?? ''),
});

/** Opens the app's page in the store: in the store's own app, or else as a web page. */
export async function openStorePage(): Promise<void> {
  if (Platform.OS === 'ios') {
    const { data } = await axios.get<{ results: { trackViewUrl: string }[] }>(lookup);
    await Linking.openURL(data.results[0]?.trackViewUrl ?? '');
    return;
  }
  await Linking.openURL(`market://details?id=${applicationId}`).catch(() => Linking.openURL(page));
}
