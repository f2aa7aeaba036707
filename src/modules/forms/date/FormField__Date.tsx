import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { ListSelection } from '@/components/inputs/ListSelection';
import { Language } from '@/texts/Language';

import { rowOf } from '../fields/row';
import { nameOf, placeholderOf } from '../fields/words';
import type { DateItem } from '../items/date';
import type { ItemProps } from '../types';
import { DateButton } from './DateButton';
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

  return (
    <DateButton
      {...{ shown, errorTie }}
      name={nameOf(props)}
      placeholder={placeholderOf(props)}
      showTailText={item.showTailText}
      fieldProps={item.fieldProps}
      valid={item.valid}
      disabled={item.disabled}
      onPress={actions.onPressAction}
    />
  );
}
