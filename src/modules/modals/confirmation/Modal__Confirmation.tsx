import { StackActions, useNavigation } from '@react-navigation/native';

import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { answerRequester } from '@/core/navigation/answerRequester';
import type { ScreenProps } from '@/core/navigation/Route';

import { ConfirmationModal } from './ConfirmationModal';
import { type Answer, ScreenName } from './constants';
import { findModifier } from './modifiers';
import type { ConfirmationHost, ConfirmationParams, Question } from './types';

type Props = ScreenProps<ConfirmationParams | undefined>;

/** Asks one question over the screen that opened it. */
export function Modal__Confirmation({ route }: Props) {
  const navigation = useNavigation();
  const params = route.params ?? {};

  const host: ConfirmationHost = {
    params,
    close: (screens = 1) => {
      if (navigation.isFocused()) navigation.dispatch(StackActions.pop(screens));
    },
    replace: (name, its) => {
      if (navigation.isFocused()) navigation.dispatch(StackActions.replace(name, its));
    },
  };
  const answer = (value: Answer) => {
    if (!answerRequester(params, ScreenName, { value })) host.close();
  };
  const { PrimaryAction = () => answer('PRIMARY'), SecondaryAction = () => answer('SECONDARY') } = params;

  return (
    <ModalWrapper disableBackgroundExit>
      <ConfirmationModal
        {...wordsOf(params)}
        primaryAction={() => PrimaryAction()}
        secondaryAction={() => SecondaryAction()}
        {...findModifier(params.__modifierKey)?.(host)}
      />
    </ModalWrapper>
  );
}

/** What the caller may say; how the question works is not for parameters to change. */
const wordsOf = (params: ConfirmationParams): Question => ({
  heading: params.heading,
  subheading: params.subheading,
  headingComponent: params.headingComponent,
  subheadingComponent: params.subheadingComponent,
  primaryActionTitle: params.primaryActionTitle,
  secondaryActionTitle: params.secondaryActionTitle,
  primaryButtonStyle: params.primaryButtonStyle,
  secondaryButtonStyle: params.secondaryButtonStyle,
});
