import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';

import type { ScreenName } from '../routeNames';
import { useLabRequestSubmission } from './useLabRequestSubmission';

/** Shows a spinner while the app sends a lab request to the laboratory. */
export function BlankRequest__LabRequest({ route: { params = {} } }: ScreenProps<typeof ScreenName>) {
  // Another screen can pass the lab request in the param `__blankRequest`, or each of its fields as a separate param.
  const labRequestParams = params.__blankRequest ?? params;
  const { isExitButtonVisible, exit } = useLabRequestSubmission(labRequestParams);
  return (
    <View style={styles.screen}>
      <ActivityIndicator showLogo />
      {isExitButtonVisible && <Button xClass="btn004Blue" title="Exit" onPress={exit} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    backgroundColor: Theme.Colors.brand.white,
  },
});
