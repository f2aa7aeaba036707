import { useMemo } from 'react';
import { View } from 'react-native';

import { type AppointmentStatusInput, colorOf, displayStatusOf, iconGroupOf } from './displayStatus';
import { StatusIcon } from './StatusIcon';

/** The display status with its colour and its small icon. */
export function useAppointmentStatus(input: AppointmentStatusInput) {
  const status = displayStatusOf(input);
  return useMemo(() => {
    const primaryColor = colorOf(status);
    const drawing = iconGroupOf(status);
    const isLarge = drawing === 'completed';
    const icon = (
      <View style={isLarge && { marginHorizontal: -3 }}>
        <StatusIcon drawing={drawing} color={primaryColor} size={isLarge ? 18 : 12} />
      </View>
    );
    return { title: status, status, primaryColor, icon };
  }, [status]);
}
