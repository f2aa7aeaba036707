/*
 * Sends a suggestion from a long text modal that gives way to an activity indicator during the
 * request. Success and failure both end with a notice, and then the indicator is closed.
 */
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { navigationRef } from '@/core/navigation/references';
import { StackActions } from '@/core/navigation/StackActions';
import { snackBar_lang } from '@/core/snackbar/messages';
import { showMessage } from '@/core/snackbar/showMessage';
import type { LongTextSettingsFactory } from '@/modules/modals/longText/types';
import { Language } from '@/texts/Language';

import { submitServicesSuggestion } from '../reportService';

/** Lets the patient suggest a new service. */
export const Suggestion: LongTextSettingsFactory<'Suggestion'> = (modal) => ({
  defaultData: { secondaryActionTitle: Language.get('txt261'), primaryActionTitle: 'Submit' },
  getHeadingProps: () => ({ heading: Language.get('txt055') }),
  async primaryAction() {
    const remarks = modal.state.text.trim();
    modal.replace('Modal__ActivityIndicator');
    // Another screen can open above the activity indicator, so remember which route to close.
    const activityIndicatorRoute = navigationRef.getCurrentRoute();
    // The second callback handles a failure, so the `await` doesn't throw and the indicator is
    // still closed below.
    await submitServicesSuggestion({ remarks }).then(
      () => showMessage(snackBar_lang.services_suggestSuccess),
      () => showMessage(snackBar_lang.services_suggestError),
    );
    // Pops from the remembered route, not from whichever one is on top by now. If there was no
    // current route, nothing is popped.
    if (activityIndicatorRoute) dispatchFromRoute(activityIndicatorRoute, StackActions.pop());
  },
});
