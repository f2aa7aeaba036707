import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { WhenLoaded } from '@/components/widgets/notes/LoadingOrError';
import { StackActions } from '@/core/navigation/StackActions';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { FetchAccountDetails } from '@/modules/accounts/details';

import { ScreenNames } from '../../routeNames';
import { useAvailableMemberships } from '../../useAvailableMemberships';
import { HMOMembershipGroup } from './HMOMembershipGroup';

export function HMODirectMemberships() {
  const memberships = useAvailableMemberships();
  // The response updates the memberships in the store.
  const accountQuery = useQuery(() => FetchAccountDetails(), []);
  return (
    <PlainScreen title="Memberships" ready>
      {memberships.length ? (
        <View style={styles.groups}>
          {memberships.map(([partnerCode, memberIds]) => (
            <HMOMembershipGroup key={partnerCode} partnerCode={partnerCode} memberIds={memberIds} />
          ))}
        </View>
      ) : (
        <WhenLoaded contentName="Your memberships" query={accountQuery}>
          <NoMemberships />
        </WhenLoaded>
      )}
    </PlainScreen>
  );
}

function NoMemberships() {
  const navigation = useNavigation();
  const openInsurers = () => navigation.dispatch(StackActions.replace(ScreenNames.providers));
  return (
    <View style={styles.empty}>
      <Text role="heading" xClass={['Title1', 'textCenter']}>
        No Memberships Available
      </Text>
      <Text xClass={['Paragraph1', 'textCenter']}>
        You need to connect your health benefits membership to your Tessaline account first
      </Text>
      <Button xClass="btn004Blue" title="Link Membership" onPress={openInsurers} />
    </View>
  );
}

const styles = StyleSheet.create({
  groups: { gap: 20, padding: 20 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 30 },
});
