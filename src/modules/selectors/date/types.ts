import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { StyledTextProps } from '@/components/text/StyledText';
import type { Modifier } from '@/core/modifiers/types';
import type { PreferredTimeParams } from '@/modules/booking/modifiers/preferredTime';
import type { ExpressTimeParams, TimeBlockParams } from '@/modules/labs/modifiers/timeBlocks';

import type { DayId } from '../calendar/days';
import type { FlashCalendarProps } from '../calendar/FlashCalendar';
import type { SelectorRequest } from '../returnSelectorResult';

export type DateParams = SelectorRequest & {
  title?: string;
  /** The heading over the calendar; an empty one is left out. */
  sectionTitle__date?: string;
  customTextProps?: StyledTextProps;
  customBodyStyle?: StyleProp<ViewStyle>;
  calendarProps?: FlashCalendarProps;
  /** A day or an instant: what the caller holds now. */
  chosenDate?: string | null;
  /** Moves the first selection only: the days before it can still be pressed. */
  minDate?: string;
};

export type DateTimePickerParams = DateParams &
  (
    | { __modifier?: 'default' }
    | ({ __modifier: 'BookingAppointment' } & PreferredTimeParams)
    | ({ __modifier: 'HomeService' } & TimeBlockParams)
    | ({ __modifier: 'HPExpress' } & ExpressTimeParams)
  );

/** The extra information comes twice: some callers hand it back as it is, others spread among the parameters. */
export type DateResult<Extra = object> = { selectedDate: DayId; extraInfo: Partial<Extra> & { extraInfo?: Extra } };

export type DateMembers<State = object> = {
  /** Weekdays, 0 for Monday; all of them by default. */
  allowedDays?: readonly number[];
  blockedDates?: readonly DayId[];
  noDaysText?: FlashCalendarProps['noDaysText'];
  /** Selected at first, in place of the nearest day that can be chosen. An empty one selects none. */
  initialDate?: DayId;
  /** What a press on a day changes in the state. */
  changeDateExtraData?: (day: DayId) => Partial<State>;
  /** Stands under the calendar. */
  endComponent?: (day: DayId | undefined) => ReactNode;
  buttonTitle?: string;
  buttonCondition?: (day: DayId) => boolean;
  getExtraInfo?: (day: DayId) => object | undefined;
};

export type DateModifier<Params, State> = Modifier<DateParams & Params, State, DateMembers<State>>;
