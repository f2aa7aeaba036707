import { settings } from '@/core/config';

import { installedVersion } from '../device/device';
import { openLink } from '../web/links';
import { isStoreVersionNewer } from './listedVersion';

const page = `${settings.storeURL}store/apps/details?id=com.tessaline.app`;

/** Whether the store lists a build that the installed one should be updated to. Fails when the store doesn't tell. */
export const checkStore = async () => ({ isNeeded: await isStoreVersionNewer(page, installedVersion) });

/** Opens the app's page in the store. */
export const openStorePage = () => openLink(page);
