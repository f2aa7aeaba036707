import { useContext } from 'react';
import { StyleSheet } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { FeatureFlagsActionsContext } from '@/core/flags/FeatureFlagsProvider';
import { openTab } from '@/core/navigation/openTab';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Debug } from '@/core/slices/debug';
import { showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { confirmDisablingDebugFeature } from './confirmDisablingDebugFeature';
import { MenuRow } from './MenuRow';

const disableWarning =
  "By proceeding, debug mode will be deactivated. You'll have to re-enable it through a secret path.";

export function Screen_DebugMenu() {
  const { setFeatureFlag } = useContext(FeatureFlagsActionsContext);
  const isBypassAllowed = useAppSelector((state) => state.Debug.toggleSettings.allowBookingBypass);

  const disableDebugMode = () => {
    store.dispatch(Debug.toggleLogEvents(false));
    setFeatureFlag('app_vxconfig', (config) => ({ ...config, showSecButton: false }));
    showSuccess('Debug mode has been successfully toggled off!');
    openTab('Tabbed/Home');
  };

  return (
    <PlainScreen
      title="Tessaline Debug"
      lastComponent={
        <BottomButton
          onlyPrimary
          primaryTitle="Disable Debug"
          onPressPrimary={() => confirmDisablingDebugFeature({ warning: disableWarning, onConfirm: disableDebugMode })}
        />
      }
    >
      <Button
        xClass="btn004Blue"
        style={styles.bypass}
        title={isBypassAllowed ? 'Block booking bypass' : 'Allow booking bypass'}
        onPress={() => store.dispatch(Debug.toggleItem('allowBookingBypass'))}
      />
      <MenuRow
        title="Google Analytics Log Events"
        description="Displays a list of all logged events for analytics"
        route="Flow__Debug/LogEvents"
      />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ bypass: { marginVertical: 20 } });
