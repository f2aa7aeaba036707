import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useContext, useId } from 'react';

import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { ListSelection } from '@/components/inputs/ListSelection';
import { calendarDateFormat } from '@/core/dates/patterns';
import { useModalController } from '@/core/modalStack/contexts';
import type { DateResult, DateTimePickerParams } from '@/modules/selectors/date/types';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';
import { Language } from '@/texts/Language';

import { DateButton } from '../date/DateButton';
import { dateModal } from '../date/dateModal';
import { getFormattedDate } from '../date/getFormattedDate';
import { useFormField } from './contexts';
import { FrameContext } from './FormField';
import type { FormFieldState } from './types';

type Props = {
  fieldName?: string;
  /** "native" picks the day on a wheel; anything else on the calendar's screen, which gets the settings below. */
  componentDisplay?: string;
  placeholder?: string;
  /** A link after the wheel's day. */
  showTailText?: boolean;
  selectorTitle?: string;
  extraScreenParams?: DateTimePickerParams;
  subtitle?: (field?: FormFieldState) => ReactNode;
};

/** A day: "2024-03-07". */
export function FieldDateOld(props: Props) {
  const { field, setField } = useFormField<string>(props.fieldName);
  const { title, errorTie } = useContext(FrameContext);
  const navigation = useNavigation();
  const modals = useModalController();
  const value = field?.value || undefined;
  const shown = getFormattedDate({ value, dateFormat: field?.dateFormat });

  const setDate = (day: string, more?: object) => setField({ value: day, valid: Boolean(day), ...more });
  const request = useSelectorResult<DateResult>(useId(), ({ selectedDate, extraInfo }) =>
    setDate(selectedDate, { extraInfo }),
  );

  if (props.componentDisplay === 'native') {
    const params = { value: getFormattedDate({ value, dateFormat: calendarDateFormat }), onSet: setDate };
    return (
      <DateButton
        {...{ shown, errorTie }}
        name={title}
        placeholder={props.placeholder}
        showTailText={props.showTailText}
        valid={field?.valid}
        onPress={() => modals.show(dateModal(title), { params })}
      />
    );
  }

  const open = () =>
    navigation.navigate(ScreenNames.DateTimePicker, {
      ...request,
      title: props.selectorTitle,
      ...field?.extraInfo,
      ...props.extraScreenParams,
      chosenDate: value,
    });
  return (
    <ListSelection
      value={value}
      icon={<CalendarIcon width={36} height={36} />}
      title={shown}
      subtitle={props.subtitle?.(field)}
      placeHolder={props.placeholder}
      valid={field?.valid}
      errorTie={errorTie}
      onPress={open}
      actionTitle={Language.get('txt137')}
      actionOnPress={open}
    />
  );
}
