import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { DoctorSearchResultCard } from '@/modules/doctors/components/DoctorSearchResultCard';

import { DoctorSuggestionRenderItem } from '../../components/DoctorSuggestionRenderItem';
import { useSuggestedDoctors } from './useSuggestedDoctors';

const pageSize = 3;

type Props = {
  bookingID: string;
  campaignID?: string;
};

/** Suggests other doctors after a failed booking. */
export function ListOfSuggestedDoctors({ bookingID, campaignID }: Props) {
  const { value: suggestion, isBusy: isSearching, hasFailed, refresh } = useSuggestedDoctors(bookingID, campaignID);
  if (isSearching || hasFailed) {
    return (
      <View style={styles.placeholder}>
        {isSearching ? (
          <ActivityIndicator />
        ) : (
          <ProblemNote message="Unable to look for other doctors" onRetry={refresh} />
        )}
      </View>
    );
  }
  if (!suggestion) return null;
  const { doctorGroup, filters, doctors } = suggestion;
  const openMoreDoctors = () => {
    const screenParams = {};
    openSearchResults({ ...filters, limit: pageSize }, screenParams, { isSpecialtyChosenByApp: true });
  };
  return (
    <View style={styles.list}>
      <View style={styles.divider} />
      {doctorGroup === 'allAvailable' ? (
        <Text xClass="Paragraph1">We looked for doctors who are available right now:</Text>
      ) : (
        <Text xClass="Body2">Here are similar doctors that you might be interested in:</Text>
      )}
      {doctors.map((hit) =>
        doctorGroup === 'bookableForLater' ? (
          <DoctorSearchResultCard key={hit._id} data={hit._source} extraData={hit._setup} />
        ) : (
          <DoctorSuggestionRenderItem key={hit._id} doctorItem={hit} bookingID={bookingID} campaignID={campaignID} />
        ),
      )}
      <Button xClass="btn004Blue" title="See More" onPress={openMoreDoctors} style={styles.moreButton} />
    </View>
  );
}

const styles = StyleSheet.create({
  placeholder: { alignItems: 'center', gap: 16, padding: 20 },
  list: { gap: 16 },
  divider: { alignSelf: 'center', width: 100, height: 1, marginTop: 10, marginBottom: 4, backgroundColor: '#D6D6D6' },
  moreButton: { alignSelf: 'center', width: 240 },
});
