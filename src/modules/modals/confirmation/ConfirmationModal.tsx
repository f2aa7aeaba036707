/*
 * Lays out a question, an optional text field and up to two buttons. The typed text is the only
 * state: `isConfirmed` is derived from it in each render, decides whether the buttons that depend
 * on it are disabled, and is passed to both actions. Nothing here closes the modal, so the actions
 * from the props have to do that.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { Headings } from '@/components/text/Headings';
import { useBackKey } from '@/core/hooks/useBackKey';
import { FormField } from '@/modules/forms/FormField';
import { Language } from '@/texts/Language';

import { ModalButtons } from '../ModalButtons';
import { ChoiceButton } from './ChoiceButton';
import type { ConfirmationProps } from './types';

/** A question with two buttons. Some questions require the patient to type a word before the buttons are enabled. */
export function ConfirmationModal(props: ConfirmationProps) {
  const { heading, headingComponent, subheading, subheadingComponent, children } = props;
  const { confirmationRequired, confirmationTextMatch: requiredWord = 'CONFIRM' } = props;
  const { primaryActionTitle = Language.get('txt130'), secondaryActionTitle = Language.get('txt129') } = props;

  const [typedText, setTypedText] = useState('');
  // True from the start if no word is required. Otherwise the comparison is exact: with `DELETE`
  // required, `delete` and `DELETE ` with a trailing space both leave it false.
  const isConfirmed = !confirmationRequired || typedText === requiredWord;
  const instruction = `Enter ${requiredWord} to continue`;

  const ignoreBackKey = () => {};
  // Hooks must run in every render, so the choice is passed as an argument instead of a condition
  // around `useBackKey`.
  const shouldIgnoreBackKey = !props.overrideBackHandler;
  useBackKey(ignoreBackKey, shouldIgnoreBackKey);

  // `FormField` requests a setter for each form item. This modal has only one item, so there is only one setter.
  const getTextSetter = () => (value: unknown) => setTypedText(String(value));

  // A button is left out only if its `hasPrimaryButton` or `hasSecondaryButton` is exactly false,
  // so a missing prop shows it. `confirmationForPrimary` and `confirmationForSecondary` have no
  // effect without `confirmationRequired`, because `isConfirmed` is then already true.
  return (
    <ModalPanel>
      <ScrollView style={styles.content} keyboardShouldPersistTaps="handled">
        <Headings
          heading={heading}
          headingComponent={headingComponent}
          subheading={subheading}
          subheadingComponent={subheadingComponent}
          subheadingTextProps={{ xClass: ['Body1', 'gray400'] }}
        />
        {children}
        {confirmationRequired && (
          <FormField
            item={{
              id: 'textField',
              value: typedText,
              allowImmediateSync: true,
              label: instruction,
              placeholder: instruction,
            }}
            setValue={getTextSetter}
            fieldStyle={{ marginTop: 20 }}
          />
        )}
      </ScrollView>
      <ModalButtons>
        {props.hasSecondaryButton !== false && (
          <ChoiceButton
            xClass="btn004Unselected"
            title={secondaryActionTitle}
            style={props.secondaryButtonStyle}
            disabled={props.confirmationForSecondary && !isConfirmed}
            onPress={() => props.secondaryAction?.(isConfirmed)}
          />
        )}
        {props.hasPrimaryButton !== false && (
          <ChoiceButton
            xClass="btn004Blue"
            title={primaryActionTitle}
            style={props.primaryButtonStyle}
            disabled={props.confirmationForPrimary && !isConfirmed}
            isLoading={props.primaryButtonLoading}
            onPress={() => props.primaryAction?.(isConfirmed)}
          />
        )}
      </ModalButtons>
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 0 },
});
