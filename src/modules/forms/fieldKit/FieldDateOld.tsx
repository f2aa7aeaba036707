/*
 * Shows the date of a form field and lets the patient pick another one, either in a modal or on
 * the calendar screen. The modal hands the date to a callback, whereas the screen answers through
 * the return target whose params are sent along with the navigation. Both ways end in `setField`,
 * which stores the date and its validity together, and the next render formats the new value.
 */
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useContext, useId } from 'react';

import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { ListSelection } from '@/components/inputs/ListSelection';
import { calendarDateFormat } from '@/core/dates/patterns';
import { useModalController } from '@/core/modalStack/contexts';
import type { DateResult, DateTimePickerParams } from '@/modules/selectors/date/types';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';
import { Language } from '@/texts/Language';

import { DateButton } from '../date/DateButton';
import { createDateModal } from '../date/dateModal';
import { getFormattedDate } from '../date/getFormattedDate';
import { useFormField } from './contexts';
import { FieldLabelContext } from './FormField';
import type { FormFieldState } from './types';

type Props = {
  fieldName?: string;
  /** "native" opens a modal with a date wheel. By default, the field opens the calendar screen. */
  componentDisplay?: string;
  placeholder?: string;
  /** Shows the link "Change" after the date. Only used with the date wheel. */
  showTailText?: boolean;
  /** The title of the calendar screen. */
  selectorTitle?: string;
  extraScreenParams?: DateTimePickerParams;
  subtitle?: (field?: FormFieldState) => ReactNode;
};

/** The value is a text such as "2024-03-07". */
export function FieldDateOld(props: Props) {
  const { field, setField } = useFormField<string>(props.fieldName);
  const { title, errorAriaProps } = useContext(FieldLabelContext);
  const navigation = useNavigation();
  const modals = useModalController();
  // An empty text becomes undefined, so the code below has a single case for "no date".
  const value = field?.value || undefined;
  const formattedDate = getFormattedDate({ value, dateFormat: field?.dateFormat });

  // Validity depends on the date alone: "2024-03-07" is valid and "" is invalid, even if the field
  // isn't required.
  const setDate = (date: string) => setField({ value: date, valid: Boolean(date) });
  // `useId` keeps the key the same across renders and different for each field, so two date fields
  // don't share a key. These hooks also run for the date wheel, because React needs the same hooks
  // in each render and `componentDisplay` may change.
  const resultKey = useId();
  const selectorParams = useReturnTarget<DateResult>(resultKey, ({ selectedDate, extraInfo }) =>
    setField({ value: selectedDate, valid: Boolean(selectedDate), extraInfo }),
  );

  if (props.componentDisplay === 'native') {
    const openDateModal = () => {
      // The wheel gets the date in `calendarDateFormat`, not in the field's own `dateFormat`,
      // which is only for display.
      const initialDate = getFormattedDate({ value, dateFormat: calendarDateFormat });
      modals.show(createDateModal(title), { params: { value: initialDate, onSelectDate: setDate } });
    };
    return (
      <DateButton
        formattedDate={formattedDate}
        errorAriaProps={errorAriaProps}
        name={title}
        placeholder={props.placeholder}
        showTailText={props.showTailText}
        valid={field?.valid}
        onPress={openDateModal}
      />
    );
  }

  // Later entries win: `extraScreenParams` overrides the `extraInfo` saved with the last result,
  // and both can replace the title or the return params. `chosenDate` comes last, so it is always
  // the current value.
  const openCalendarScreen = () =>
    navigation.navigate(ScreenNames.DateTimePicker, {
      ...selectorParams,
      title: props.selectorTitle,
      ...field?.extraInfo,
      ...props.extraScreenParams,
      chosenDate: value,
    });
  return (
    <ListSelection
      value={value}
      icon={<CalendarIcon width={36} height={36} />}
      title={formattedDate}
      subtitle={props.subtitle?.(field)}
      placeHolder={props.placeholder}
      valid={field?.valid}
      errorAriaProps={errorAriaProps}
      onPress={openCalendarScreen}
      actionTitle={Language.get('txt137')}
      actionOnPress={openCalendarScreen}
    />
  );
}
