import { useNavigation, useRoute } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { Text } from '@/components/text/StyledText';

import * as coming from './comingScreens';

const features = Object.values(coming).flatMap((set) => Object.entries<readonly string[]>(set));

/** Stands under the route names of screens that the app doesn't have yet. */
export function ComingScreen() {
  const navigation = useNavigation();
  const { name } = useRoute();
  const [feature = name] = features.find(([, names]) => names.includes(name)) ?? [];

  return (
    <CentredScreen>
      <Text xClass="Headline3" role="heading">
        {feature}
      </Text>
      <Text xClass="Body1">This part of the app is not here yet.</Text>
      {navigation.canGoBack() && <Button xClass="primary" title="Back" onPress={navigation.goBack} />}
    </CentredScreen>
  );
}
