/*
 * Shows the date of a form item and lets the patient change it with a press. `useDateItem`
 * supplies the press action, and the text comes from the item or from `getFormattedDate`. A custom
 * component takes precedence over the list row, and the button is the default.
 */
import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { ListSelection } from '@/components/inputs/ListSelection';
import { Language } from '@/texts/Language';

import { getAccessibleName, getPlaceholder } from '../fields/itemTexts';
import { getRowProps } from '../fields/rowProps';
import type { DateItem } from '../items/date';
import type { ItemProps } from '../types';
import { DateButton } from './DateButton';
import { getFormattedDate } from './getFormattedDate';
import { useDateItem } from './useDateItem';

export function FormField__Date(props: ItemProps<DateItem>) {
  const { item, errorAriaProps } = props;
  // This hook has to run before the return below, because React needs the same hooks in each
  // render. Its effect therefore also validates values that the form fills in for a custom
  // component.
  const dateActions = useDateItem(props);
  if (item.component) return <item.component {...props} {...dateActions} />;

  // The `??` only falls back for `null` or `undefined`, so a formatter can return an empty text to
  // show no date.
  const formattedDate = item.displayFormatter?.(item) ?? getFormattedDate(item);
  if (item.componentDisplay === 'listbox') {
    return (
      <ListSelection
        {...getRowProps(props)}
        icon={<CalendarIcon width={36} height={36} />}
        hideIcon={item.hideIcon}
        title={formattedDate}
        onPress={dateActions.onPressAction}
        actionTitle={item.actionTitle || Language.get('txt137')}
        actionOnPress={dateActions.onPressAction}
      />
    );
  }

  return (
    <DateButton
      formattedDate={formattedDate}
      errorAriaProps={errorAriaProps}
      name={getAccessibleName(props)}
      placeholder={getPlaceholder(props)}
      showTailText={item.showTailText}
      fieldProps={item.fieldProps}
      valid={item.valid}
      disabled={item.disabled}
      onPress={dateActions.onPressAction}
    />
  );
}
