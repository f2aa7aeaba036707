import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useModifier } from '@/core/modifiers/useModifier';
import type { ScreenProps } from '@/core/navigation/Route';
import { FormField } from '@/modules/forms/FormField';

import { ModalButtons } from '../ModalButtons';
import { Modifiers } from './modifiers';
import type { LongTextMembers, LongTextParams, LongTextState } from './types';

/**
 * Replaces missing route params. Must be a constant, because `useModifier` treats each new object as a change of the
 * route params.
 */
const noParams = {};

/** A modal with a text field, for example to report a problem with an order. */
export function LongTextForm({ route }: ScreenProps<'Modal__LongTextForm'>) {
  const navigation = useNavigation();
  const params: LongTextParams = route.params ?? noParams;
  const { screen, state, modifier } = useModifier<LongTextParams, LongTextState, LongTextMembers>({
    table: Modifiers,
    key: params.__modifierKey,
    params,
    initialState: { text: params.initialText ?? '' },
  });
  const { text, isSingleLine, isInvalid, errorMessage } = state;
  const { heading, subheading, headingComponent, subheadingComponent } = params;
  const headingProps = { heading, subheading, headingComponent, subheadingComponent, ...modifier.getHeadingProps?.() };
  const fieldLabel = typeof headingProps.heading === 'string' ? headingProps.heading : 'Remarks';

  const ignoreBackKey = () => {};
  useBackKey(ignoreBackKey);

  const submit = () => {
    // After a double press, the modal can already be closing.
    if (!navigation.isFocused()) return;
    if (modifier.primaryAction) modifier.primaryAction();
    else params.PrimaryAction?.(text);
  };
  const cancel = () => {
    if (modifier.secondaryAction) return modifier.secondaryAction();
    params.SecondaryAction?.();
    screen.close();
  };

  // `FormField` requests a setter for each form item. This modal has only one item, so there is only one setter.
  const getTextSetter = () => (value: unknown) => screen.setState({ text: String(value ?? '') });

  // `autoFocus` depends on `isSingleLine`, and only works in the first render. So wait until `isSingleLine` is known.
  if (!state.ready) return null;
  return (
    <ModalWrapper>
      <ModalPanel isLoading={state.showActivityIndicator}>
        <ScrollView style={styles.content} keyboardShouldPersistTaps="handled">
          <Headings {...headingProps} subheadingTextProps={{ xClass: ['Body1', 'gray400'] }} />
          <FormField
            item={{
              id: 'Remarks',
              type: 'text',
              value: text,
              valid: !isInvalid,
              optional: true,
              allowImmediateSync: true,
              showLabelArea: false,
              fieldProps: { multiline: !isSingleLine, autoFocus: !isSingleLine, 'aria-label': fieldLabel },
            }}
            setValue={getTextSetter}
            fieldStyle={styles.field}
          />
          {isInvalid && !!errorMessage && (
            <Text role="alert" xClass="errorColor" style={styles.error}>
              {errorMessage}
            </Text>
          )}
        </ScrollView>
        <ModalButtons>
          <Button
            onlyOnce
            xClass="btn004Unselected"
            title={params.secondaryActionTitle || state.secondaryActionTitle || 'Cancel'}
            style={params.secondaryButtonStyle}
            onPress={cancel}
          />
          <Button
            xClass={text ? 'btn004Blue' : 'btn004BlueDisabled'}
            title={params.primaryActionTitle || state.primaryActionTitle || 'Submit'}
            style={params.primaryButtonStyle}
            disabled={!text}
            isLoading={state.isLoading}
            onPress={submit}
          />
        </ModalButtons>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({ content: { flexGrow: 0 }, field: { marginTop: 20 }, error: { marginTop: 10 } });
