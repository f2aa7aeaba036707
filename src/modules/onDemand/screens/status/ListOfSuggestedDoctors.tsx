import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { openResults } from '@/modules/directory/search/openResults';
import { DoctorSearchResultCard } from '@/modules/doctors/components/DoctorSearchResultCard';

import { DoctorSuggestionRenderItem } from '../../components/DoctorSuggestionRenderItem';
import { useSuggestedDoctors } from './useSuggestedDoctors';

/** Other doctors, for a request that has ended without a consultation. */
export function ListOfSuggestedDoctors(props: { bookingID: string; campaignID?: string }) {
  const { value: found, isBusy, hasFailed, refresh } = useSuggestedDoctors(props.bookingID, props.campaignID);
  if (isBusy || hasFailed)
    return (
      <View style={styles.waiting}>
        {isBusy ? <ActivityIndicator /> : <ProblemNote message="Unable to look for other doctors" onRetry={refresh} />}
      </View>
    );
  if (!found) return null;
  const { mode, filters, doctors } = found;
  return (
    <View style={styles.list}>
      <View style={styles.divider} />
      {mode === 'generic' ? (
        <Text xClass="Paragraph1">We looked for doctors who are available right now:</Text>
      ) : (
        <Text xClass="Body2">Here are similar doctors that you might be interested in:</Text>
      )}
      {doctors.map((hit) =>
        mode === 'noOnDemand' ? (
          <DoctorSearchResultCard key={hit._id} data={hit._source} extraData={hit._setup} />
        ) : (
          <DoctorSuggestionRenderItem key={hit._id} doctorItem={hit} {...props} />
        ),
      )}
      <Button
        xClass="btn004Blue"
        title="See More"
        onPress={() => openResults({ ...filters, limit: 3 }, {}, { proposesSpecialty: true })}
        style={styles.more}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { alignItems: 'center', gap: 16, padding: 20 },
  list: { gap: 16 },
  divider: { alignSelf: 'center', width: 100, height: 1, marginTop: 10, marginBottom: 4, backgroundColor: '#D6D6D6' },
  more: { alignSelf: 'center', width: 240 },
});
