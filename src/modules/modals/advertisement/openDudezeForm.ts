import { settings } from '@/core/config';
import { LinkingOpen } from '@/core/links';
import { logEvent } from '@/core/logging/logging';
import { withQuery } from '@/core/requests/path';

import { copyWithSuccessMessage } from '../copyWithSuccessMessage';

const formURL = withQuery(settings.campaignFormURL, { edit_requested: true });

/**
 * Opens the sign-up form of the partner's campaign outside the app. If that fails, copies the URL of the form. `source`
 * and `advertisementID` are only logged.
 */
export function openDudezeForm(source = 'unknown', advertisementID = 'dudeze_1'): void {
  logEvent('Advertisement__Opened')({ id: advertisementID, source });
  const copyFormURL = () => void copyWithSuccessMessage(formURL, 'Link has been copied to your clipboard.');
  LinkingOpen({
    url: formURL,
    tagMessage: 'DudezeForm',
    unsupportedFunc: copyFormURL,
    genericErrorFunc: copyFormURL,
  });
}
