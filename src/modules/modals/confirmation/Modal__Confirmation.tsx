import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { useModifier } from '@/core/modifiers/useModifier';
import type { ScreenProps } from '@/core/navigation/Route';
import { returnResult } from '@/core/navigation/returnResult';

import { ConfirmationModal } from './ConfirmationModal';
import { type Answer, ScreenName } from './constants';
import { Modifiers } from './modifiers';
import type { ConfirmationMembers, ConfirmationParams, Question } from './types';

type Props = ScreenProps<'Modal__Confirmation'>;

const noParams = {};

/** Asks one question over the screen that opened it. */
export function Modal__Confirmation({ route }: Props) {
  const params: ConfirmationParams = route.params ?? noParams;
  const { host, state, modifier } = useModifier<ConfirmationParams, object, ConfirmationMembers>({
    table: Modifiers,
    key: params.__modifierKey,
    params,
    initialState: {},
  });

  const answer = (value: Answer) => {
    if (!returnResult(params, ScreenName, { value })) host.close();
  };
  const { PrimaryAction = () => answer('PRIMARY'), SecondaryAction = () => answer('SECONDARY') } = params;

  return (
    <ModalWrapper disableBackgroundExit>
      {state.ready && (
        <ConfirmationModal
          {...wordsOf(params)}
          {...modifier.getComponentProps?.()}
          primaryAction={modifier.primaryAction ?? (() => PrimaryAction())}
          secondaryAction={modifier.secondaryAction ?? (() => SecondaryAction())}
        />
      )}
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
