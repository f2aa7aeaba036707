import { navigationRef } from './references';
import { returnTo } from './returnTo';
import { whenInFront } from './whenInFront';

/** For `notTwice`: without this question, nothing could be sent for as long as looking for the last try fails. */
export async function askToRepeat(): Promise<boolean> {
  const asking = navigationRef.getCurrentRoute();
  if (!asking) return false;
  let isWanted = false;
  navigationRef.navigate('Modal__Confirmation', {
    heading: 'Send this again?',
    subheading: 'We couldn’t check whether your last try arrived. If it did, this would be a second one.',
    primaryActionTitle: 'No, not now',
    secondaryActionTitle: 'Yes, send again',
    PrimaryAction: () => void returnTo(asking),
    SecondaryAction() {
      isWanted = true;
      returnTo(asking);
    },
  });
  // A link or another question may take its place without an answer.
  await whenInFront(asking);
  return isWanted;
}
