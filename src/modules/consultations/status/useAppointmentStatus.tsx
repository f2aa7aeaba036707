import { useMemo } from 'react';
import { View } from 'react-native';

import { StatusIcon } from './StatusIcon';
import { type AppointmentStatusInput, getStatusColor, getStatusIconName, getStatusLabel } from './statusLabel';

export function useAppointmentStatus(input: AppointmentStatusInput) {
  const label = getStatusLabel(input);
  return useMemo(() => {
    const primaryColor = getStatusColor(label);
    const iconName = getStatusIconName(label);
    const isLargeIcon = iconName === 'completed';
    // The negative margin makes the large icon take as much space as the small icons.
    const icon = (
      <View style={isLargeIcon && { marginHorizontal: -3 }}>
        <StatusIcon name={iconName} color={primaryColor} size={isLargeIcon ? 18 : 12} />
      </View>
    );
    return { title: label, status: label, primaryColor, icon };
  }, [label]);
}
