import { CentredScreen } from '@/components/layout/CentredScreen';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { BabyBookService } from '@/modules/healthRecords/service';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/** Shown instead of a baby book screen until the list of baby books and the child's patient record have loaded. */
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
  // If both have loaded and this screen is still open, the child has no baby book, for example because of the age.
  const isExcluded = babyBookTokens && hasPatientRecord;
  const isBabyBookMissing = isUnlisted || isExcluded;
  // The baby's patient record may be one of those that could not be fetched.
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
