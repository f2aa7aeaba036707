import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '@/components/buttons/Button';
import { LineIcon } from '@/components/icons/LineIcon';
import { SnapArea } from '@/components/layout/SnapArea';
import { Theme } from '@/components/theme/Theme';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { navigate } from '@/core/navigation/queue';

const flaskPath = 'M9 3h6M10 3v6l-5.4 9.4A1.7 1.7 0 0 0 6.1 21h11.8a1.7 1.7 0 0 0 1.5-2.6L14 9V3M7.4 15h9.2';

/** Keeps the debug button above the buttons at the bottom of a screen. */
const bottomBarHeight = 56;

/** A draggable button that floats above every screen and opens the debug menu. */
export function DebugModeButton() {
  const isButtonShown = useFeatureFlagSelector((flags) => flags.app_vxconfig?.showSecButton);
  const { top, bottom } = useSafeAreaInsets();
  if (!isButtonShown) return null;
  return (
    <View style={[styles.layer, { top, bottom: bottom + bottomBarHeight }]}>
      <SnapArea>
        <Button
          xClass={['circleBig', 'purple']}
          aria-label="Debug menu"
          onPress={() => navigate({ name: 'Flow__Debug/DebugMenu' })}
        >
          <LineIcon path={flaskPath} fill={Theme.Colors.brand.white} width={24} height={24} />
        </Button>
      </SnapArea>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 9999,
    padding: Theme.Spacing.LARGE,
    pointerEvents: 'box-none',
  },
});
