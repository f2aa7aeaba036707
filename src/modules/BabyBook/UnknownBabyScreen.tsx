import { CentredScreen } from '@/components/layout/CentredScreen';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { BabyBookService } from '@/modules/healthRecords/service';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/**
 * Opens in place of a baby book screen if the app has no data about the child yet. Fetches the list of children that
 * have a baby book. As soon as this list and the child's patient record have loaded, the original screen opens.
 */
export function UnknownBabyScreen({ token: babyToken }: { token: string }) {
  const {
    value: babyBookTokens,
    isBusy: isFetchingTokens,
    hasFailed,
    refresh,
  } = useQuery(BabyBookService.getWhitelistedTokens, [babyToken]);
  const areRecordsIncomplete = TokenData.useValue(({ isIncomplete }) => isIncomplete);
  const hasPatientRecord = useAppSelector((state) => babyToken in state.DoctorPatientsList.data);
  const isUnlisted = babyBookTokens && !babyBookTokens.includes(babyToken);
  // With the list and the patient record, the baby book opens instead, unless the child is too old, for example.
  const isExcluded = babyBookTokens && hasPatientRecord;
  const isBabyBookMissing = isUnlisted || isExcluded;
  // Some patient records could not be fetched, and the baby's record may be one of them.
  const hasRecordError = !!babyBookTokens && areRecordsIncomplete;

  return (
    <PlainScreen ready disableScroll topBarType="default" title="Baby Book">
      {isBabyBookMissing ? (
        <CentredScreen>
          <ProblemNote
            message="This child's baby book could not be found."
            onRetry={refresh}
            isRetrying={isFetchingTokens}
          />
        </CentredScreen>
      ) : (
        <LoadingOrError contentName="The baby book" hasFailed={hasFailed || hasRecordError} onRetry={refresh} />
      )}
    </PlainScreen>
  );
}
