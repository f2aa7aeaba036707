import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useReloadFlags } from '@/core/flags/useReloadFlags';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { getAppVersionString } from '@/core/version/versions';

/** The version, to read to the support. A tap fetches the feature flags anew. */
export function VersionComponent() {
  const [reload] = useAsyncAction(useReloadFlags());
  return (
    <Touchable onPress={reload} hitSlop={14} style={{ alignSelf: 'center' }}>
      <Text xClass={['Label1', 'gray400']}>Version: {getAppVersionString()}</Text>
    </Touchable>
  );
}
