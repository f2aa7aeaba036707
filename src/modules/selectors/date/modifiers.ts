import type { ModifierTable } from '@/core/modifiers/types';

import type { DateTimePickerParams } from './types';

type ModifierKey = Exclude<DateTimePickerParams['__modifier'], 'default' | undefined>;

export const DateModifiers: ModifierTable<ModifierKey> = {
  BookingAppointment: () => require('@/modules/booking/modifiers/preferredTime').Modifier__BookingAppointment,
  HomeService: () => require('@/modules/labs/modifiers/timeBlocks').Modifier__HomeService,
  HPExpress: () => require('@/modules/labs/modifiers/timeBlocks').Modifier__HPExpress,
};
