import { navigationRef } from './references';
import { returnTo } from './returnTo';

/** For `notTwice`: without this question, nothing could be sent for as long as looking for the last try fails. */
export const askToRepeat = () =>
  new Promise<boolean>((resolve) => {
    const asking = navigationRef.getCurrentRoute();
    const answer = (isWanted: boolean) => () => {
      returnTo(asking);
      resolve(isWanted);
    };
    navigationRef.navigate('Modal__Confirmation', {
      heading: 'Send this again?',
      subheading: 'We couldn’t check whether your last try arrived. If it did, this would be a second one.',
      primaryActionTitle: 'No, not now',
      secondaryActionTitle: 'Yes, send again',
      PrimaryAction: answer(false),
      SecondaryAction: answer(true),
    });
  });
