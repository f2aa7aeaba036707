import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { useModifier } from '@/core/modifiers/useModifier';
import type { ScreenProps } from '@/core/navigation/Route';
import { returnResult } from '@/core/navigation/returnResult';

import { ConfirmationModal } from './ConfirmationModal';
import { type PressedButton, ScreenName } from './constants';
import { Modifiers } from './modifiers';
import type { ConfirmationContent, ConfirmationMembers, ConfirmationParams } from './types';

type Props = ScreenProps<'Modal__Confirmation'>;

/**
 * Replaces missing route params. Must be a constant, because `useModifier` treats each new object as a change of the
 * route params.
 */
const noParams = {};

/** Asks the patient a question. `useConfirm` opens this modal and returns the answer. */
export function Modal__Confirmation({ route }: Props) {
  const params: ConfirmationParams = route.params ?? noParams;
  const { screen, state, modifier } = useModifier<ConfirmationParams, object, ConfirmationMembers>({
    table: Modifiers,
    key: params.__modifierKey,
    params,
    initialState: {},
  });

  const returnPressedButton = (pressedButton: PressedButton) => {
    const hasReturned = returnResult(params, ScreenName, { value: pressedButton });
    if (!hasReturned) screen.close();
  };
  const {
    PrimaryAction: primaryActionFromParams = () => returnPressedButton('PRIMARY'),
    SecondaryAction: secondaryActionFromParams = () => returnPressedButton('SECONDARY'),
  } = params;

  // `ConfirmationModal` passes `isConfirmed` to both actions, but the actions from the route params don't expect it.
  const { primaryAction = () => primaryActionFromParams(), secondaryAction = () => secondaryActionFromParams() } =
    modifier;

  return (
    <ModalWrapper disableBackgroundExit>
      {state.ready && (
        <ConfirmationModal
          {...getContent(params)}
          {...modifier.getComponentProps?.()}
          primaryAction={primaryAction}
          secondaryAction={secondaryAction}
        />
      )}
    </ModalWrapper>
  );
}

/** Returns the texts and styles from the route params, without other params such as `prevState`. */
const getContent = (params: ConfirmationParams): ConfirmationContent => ({
  heading: params.heading,
  subheading: params.subheading,
  headingComponent: params.headingComponent,
  subheadingComponent: params.subheadingComponent,
  primaryActionTitle: params.primaryActionTitle,
  secondaryActionTitle: params.secondaryActionTitle,
  primaryButtonStyle: params.primaryButtonStyle,
  secondaryButtonStyle: params.secondaryButtonStyle,
});
