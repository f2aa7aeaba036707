import { View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SupportWarning } from '@/core/support/SupportWarning';

/** Explains that the app will soon stop running on this phone, because the phone's system is too old. */
export function WarningScreen() {
  return (
    <PlainScreen headType="close" topBarType="default">
      <View style={{ padding: Theme.Spacing.LARGE }}>
        <SupportWarning compact={false} />
      </View>
    </PlainScreen>
  );
}
