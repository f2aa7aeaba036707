import { StyleSheet, View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';

import { drawn } from '../fields/words';
import type { ItemBase } from '../types';
import { aboveField, ErrorText, type LabelProps } from './FieldLabel';

/** The title and subtitle of an item that stands as a section of its page. */
export function FieldHeadings({ field, error, errorProps }: LabelProps) {
  const item = field.item as ItemBase;
  const { title, headingsIcon: Icon, tailIcon: Tail, headingsContainerStyle: style } = item;
  const tells = !item.disableHeaderErrorMessage;

  const heading = (
    <>
      {typeof title === 'function' ? title(field) : <Text xClass="Title1">{title} </Text>}
      {tells && !item.optional && <Text xClass={['Title1', 'errorColor']}>*</Text>}
    </>
  );
  return (
    <>
      <View
        style={[styles.row, typeof style === 'function' ? style(field.item, field.formData, field.sharedData) : style]}
      >
        {Icon && <Icon />}
        <Headings
          containerStyle={Icon ? styles.afterIcon : styles.alone}
          heading={heading}
          subheading={drawn(item.subtitle, field)}
          subheadingTextProps={item.subheadingTextProps}
        />
        {Tail && <Tail />}
      </View>
      {tells && !!error && (
        <ErrorText {...errorProps} style={aboveField}>
          {error}
        </ErrorText>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: 10 },
  alone: { flex: 1 },
  afterIcon: { flexShrink: 1, marginStart: 10 },
});
