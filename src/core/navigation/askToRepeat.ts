import { navigationRef } from './references';
import { returnTo } from './returnTo';
import { whenInFront } from './whenInFront';

/**
 * For `notTwice`: without this question, nothing could be sent for as long as looking for the last try fails. It comes
 * over the screen that was in front at the first call, which sends, and not over a call that has come in since.
 */
export function askToRepeat(): () => Promise<boolean> {
  const sender = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  return async () => {
    if (!sender || !(await whenInFront(sender))) return false;
    let isWanted = false;
    navigationRef.navigate('Modal__Confirmation', {
      heading: 'Send this again?',
      subheading: 'We couldn’t check whether your last try arrived. If it did, this would be a second one.',
      primaryActionTitle: 'No, not now',
      secondaryActionTitle: 'Yes, send again',
      PrimaryAction: () => void returnTo(sender),
      SecondaryAction() {
        isWanted = true;
        returnTo(sender);
      },
    });
    // A link or another question may take its place without an answer.
    await whenInFront(sender);
    return isWanted;
  };
}
