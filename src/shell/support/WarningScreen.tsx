import { View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SupportWarning } from '@/core/support/SupportWarning';

/** Warns the patient that the app will soon stop supporting this phone's system. */
export function WarningScreen() {
  return (
    <PlainScreen headType="close" topBarType="default">
      <View style={{ padding: Theme.Spacing.LARGE }}>
        <SupportWarning compact={false} />
      </View>
    </PlainScreen>
  );
}
