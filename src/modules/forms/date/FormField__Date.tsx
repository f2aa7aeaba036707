import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { ListSelection } from '@/components/inputs/ListSelection';
import { textInputStyle } from '@/components/inputs/textFieldStyle';
import { Text } from '@/components/text/StyledText';
import { Language } from '@/texts/Language';

import { rowOf } from '../fields/row';
import { nameOf, placeholderOf } from '../fields/words';
import type { DateItem } from '../items/date';
import type { ItemProps } from '../types';
import { getFormattedDate } from './getFormattedDate';
import { useDateItem } from './useDateItem';

/** A day, picked on a wheel that opens over the screen, or on a calendar. */
export function FormField__Date(props: ItemProps<DateItem>) {
  const { item, errorTie } = props;
  const actions = useDateItem(props);
  if (item.component) return <item.component {...props} {...actions} />;

  const shown = item.displayFormatter?.(item) ?? getFormattedDate(item);
  if (item.componentDisplay === 'listbox') {
    return (
      <ListSelection
        {...rowOf(props)}
        icon={<CalendarIcon width={36} height={36} />}
        hideIcon={item.hideIcon}
        title={shown}
        onPress={actions.onPressAction}
        actionTitle={item.actionTitle || Language.get('txt137')}
        actionOnPress={actions.onPressAction}
      />
    );
  }

  const link = item.showTailText && Language.get('txt137');
  const words = [shown || placeholderOf(props)?.trim(), link].filter(Boolean).join(' ');
  const look = textInputStyle({ value: shown, valid: item.valid, ...item.fieldProps });
  return (
    <Touchable
      aria-label={[...new Set([nameOf(props), words])].filter(Boolean).join(': ')}
      {...errorTie}
      disabled={item.disabled}
      onPress={actions.onPressAction}
      style={look.panelStyle}
    >
      <CalendarIcon style={look.leadStyle} />
      <Text xClass={shown ? undefined : 'gray400'} style={[styles.day, { fontSize: look.textStyle.fontSize }]}>
        {shown || placeholderOf(props)}
      </Text>
      {!!link && <Text xClass="Hyperlink3">{link}</Text>}
    </Touchable>
  );
}

const styles = StyleSheet.create({ day: { flex: 1 } });
