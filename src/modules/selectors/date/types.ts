import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { StyledTextProps } from '@/components/text/StyledText';
import type { Modifier } from '@/core/modifiers/types';
import type { PreferredTimeParams } from '@/modules/booking/modifiers/preferredTime';
import type { ExpressTimeParams, TimeBlockParams } from '@/modules/labs/modifiers/timeBlocks';

import type { CalendarDate } from '../calendar/days';
import type { FlashCalendarProps } from '../calendar/FlashCalendar';
import type { ReturnTarget } from '../returnSelectorResult';

/** The route params for all uses of the date picker. */
export type DateParams = ReturnTarget & {
  title?: string;
  /** The heading above the calendar. With an empty text, there is no heading. */
  sectionTitle__date?: string;
  customTextProps?: StyledTextProps;
  customBodyStyle?: StyleProp<ViewStyle>;
  calendarProps?: FlashCalendarProps;
  /** The previously selected day, in the format "2024-03-07" or as an ISO time. */
  chosenDate?: string | null;
  /** The earliest day that the date picker selects initially. The patient can still select an earlier day. */
  minDate?: string;
};

/**
 * `__modifier` selects a modifier, which adapts the date picker to one feature. A modifier can have its own route
 * params.
 */
export type DateTimePickerParams = DateParams &
  (
    | { __modifier?: 'default' }
    | ({ __modifier: 'BookingAppointment' } & PreferredTimeParams)
    | ({ __modifier: 'HomeService' } & TimeBlockParams)
    | ({ __modifier: 'HPExpress' } & ExpressTimeParams)
  );

/**
 * The result for the screen that opened the date picker, for example
 * `{ selectedDate: '2024-03-07', extraInfo: { timeBlock, extraInfo: { timeBlock } } }`.
 *
 * The inner `extraInfo` is a copy of the values beside it. So a screen can open the date picker again with the route
 * param `extraInfo: result.extraInfo` or with the params `...result.extraInfo`.
 */
export type DateResult<Extra = object> = {
  selectedDate: CalendarDate;
  extraInfo: Partial<Extra> & { extraInfo?: Extra };
};

/** The settings and callbacks with which a feature of the app, such as the booking form, adapts the date picker. */
export type DateMembers<State = object> = {
  /** The allowed weekdays, from 0 for Monday to 6. By default, all weekdays are allowed. */
  allowedDays?: readonly number[];
  blockedDates?: readonly CalendarDate[];
  noDaysText?: FlashCalendarProps['noDaysText'];
  /** The initially selected day, or an empty text for none. By default, the next open day is selected. */
  initialDate?: CalendarDate;
  /** Called when the patient selects a day. Returns changes for the state, such as a new time. */
  changeDateExtraData?: (day: CalendarDate) => Partial<State>;
  endComponent?: (selectedDay: CalendarDate | undefined) => ReactNode;
  buttonTitle?: string;
  /** Whether the patient can confirm the selected day. */
  buttonCondition?: (selectedDay: CalendarDate) => boolean;
  getExtraInfo?: (selectedDay: CalendarDate) => object | undefined;
};

export type DatePickerSettingsFactory<Params, State> = Modifier<DateParams & Params, State, DateMembers<State>>;
