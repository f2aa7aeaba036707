/*
 * Shows the title of a form item as a heading row with optional icons and a subheading, and the
 * error message in a separate text below the row. It takes the same props as `FieldLabel`, and
 * shares its error text and spacing.
 */
import { StyleSheet, View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';

import { resolveSetting } from '../fields/itemTexts';
import type { ItemBase } from '../types';
import { ErrorText, type LabelProps, labelSpacing } from './FieldLabel';

export function FieldHeadings({ itemProps, errorMessage, errorProps }: LabelProps) {
  const { formData, sharedData } = itemProps;
  const item = itemProps.item as ItemBase;
  const { title, headingsIcon: LeadingIcon, tailIcon: TrailingIcon, headingsContainerStyle } = item;
  // The setting hides the star of a required item too, not only the message.
  const canShowError = !item.disableHeaderErrorMessage;
  const containerStyle =
    typeof headingsContainerStyle === 'function'
      ? headingsContainerStyle(itemProps.item, formData, sharedData)
      : headingsContainerStyle;

  // A title function returns its own element and gets all props of the item. The star still
  // follows it.
  const heading = (
    <>
      {typeof title === 'function' ? title(itemProps) : <Text xClass="Title1">{title} </Text>}
      {canShowError && !item.optional && <Text xClass={['Title1', 'errorColor']}>*</Text>}
    </>
  );
  return (
    <>
      <View style={[styles.row, containerStyle]}>
        {LeadingIcon && <LeadingIcon />}
        <Headings
          containerStyle={LeadingIcon ? styles.headingsAfterIcon : styles.headings}
          heading={heading}
          subheading={resolveSetting(item.subtitle, itemProps)}
          subheadingTextProps={item.subheadingTextProps}
        />
        {TrailingIcon && <TrailingIcon />}
      </View>
      {canShowError && !!errorMessage && (
        <ErrorText {...errorProps} style={labelSpacing}>
          {errorMessage}
        </ErrorText>
      )}
    </>
  );
}

/**
 * Without a leading icon, the headings fill the row and push the trailing icon to its end. After a
 * leading icon, they only take the width they need, so the trailing icon follows them directly.
 * They can still shrink if the text is long.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: 10 },
  headings: { flex: 1 },
  headingsAfterIcon: { flexShrink: 1, marginStart: 10 },
});
