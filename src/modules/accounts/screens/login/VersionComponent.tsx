import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useReloadFlags } from '@/core/flags/useReloadFlags';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { getAppVersionString } from '@/core/version/versions';

/** Shows the app's version. A press fetches the feature flags again. */
export function VersionComponent() {
  const reloadFlags = useReloadFlags();
  const [handlePress] = useAsyncAction(reloadFlags);
  return (
    <Touchable onPress={handlePress} hitSlop={14} style={{ alignSelf: 'center' }}>
      <Text xClass={['Label1', 'gray400']}>Version: {getAppVersionString()}</Text>
    </Touchable>
  );
}
