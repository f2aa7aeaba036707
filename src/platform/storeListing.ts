import { settings } from '@/core/config';
import { installedVersion } from './device';
import { openLink } from './links';
import { isListedNewer } from './listedVersion';

/** Whether the store lists a build that the installed one should be updated to. */
export const checkStore = async () => ({ isNeeded: await isListedNewer(settings.storeURL, installedVersion) });

/** Opens the app's page in the store. */
export const openStorePage = () => openLink(settings.storeURL);
