import { settings } from '@/core/config';

import { installedVersion } from '../device/device';
import { openLink } from '../web/links';
import { isStoreVersionNewer } from './storeVersion';

const storePageURL = `${settings.storeURL}store/apps/details?id=com.tessaline.app`;

/** Checks whether the app store has a newer version. Rejects if the store's response contains no version. */
export const checkStore = async () => ({ isNeeded: await isStoreVersionNewer(storePageURL, installedVersion) });

export const openStorePage = () => openLink(storePageURL);
