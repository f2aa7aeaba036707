import { ScrollView, StyleSheet, View } from 'react-native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { Headings } from '@/components/text/Headings';
import { useBackKey } from '@/core/hooks/useBackKey';
import { FormField } from '@/modules/forms/FormField';
import { useFormItems } from '@/modules/forms/useFormItems';
import { Language } from '@/texts/Language';

import { ChoiceButton } from './ChoiceButton';
import type { ConfirmationProps } from './types';

/** A question with two buttons; some ask for a word first. */
export function ConfirmationModal(props: ConfirmationProps) {
  const { heading, headingComponent, subheading, subheadingComponent, children } = props;
  const { confirmationRequired, confirmationTextMatch: word = 'CONFIRM' } = props;
  const { primaryActionTitle = Language.get('txt130'), secondaryActionTitle = Language.get('txt129') } = props;

  const invitation = `Enter ${word} to continue`;
  const form = useFormItems(() => [
    { id: 'textField', type: 'text', value: '', valid: true, allowImmediateSync: true },
  ]);
  const { textField } = form.items;
  const isConfirmed = !confirmationRequired || textField?.value === word;

  useBackKey(() => {}, !props.overrideBackHandler);

  return (
    <ModalPanel role="dialog" aria-modal aria-label={typeof heading === 'string' ? heading : undefined}>
      <ScrollView style={styles.question} keyboardShouldPersistTaps="handled">
        <Headings
          heading={heading}
          headingComponent={headingComponent}
          subheading={subheading}
          subheadingComponent={subheadingComponent}
          subheadingTextProps={{ xClass: ['Body1', 'gray400'] }}
        />
        {children}
        {confirmationRequired && textField && (
          <FormField
            item={{ ...textField, label: invitation, placeholder: invitation }}
            setValue={form.setValue}
            fieldStyle={{ marginTop: 20 }}
          />
        )}
      </ScrollView>
      <View style={styles.choices}>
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
      </View>
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  question: { flexGrow: 0 },
  // Two titles of usual length need a little more room than the text; longer ones stand one under the other.
  choices: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 10,
    marginTop: 20,
    marginHorizontal: -10,
  },
});
