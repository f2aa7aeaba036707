import { settings } from '@/core/config';
import { LinkingOpen } from '@/core/links';
import { logEvent } from '@/core/logging/logging';
import { withQuery } from '@/core/requests/path';

import { copyAndTell } from '../copyAndTell';

const DudezeForm = withQuery(settings.campaignFormURL, { edit_requested: true });

/** Opens the form of the partner's campaign outside the app; where that fails, its address is copied. */
export function openDudezeForm(source = 'unknown', id = 'dudeze_1'): void {
  logEvent('Advertisement__Opened')({ id, source });
  const copy = () => void copyAndTell(DudezeForm, 'Link has been copied to your clipboard.');
  LinkingOpen({ url: DudezeForm, tagMessage: 'DudezeForm', unsupportedFunc: copy, genericErrorFunc: copy });
}
