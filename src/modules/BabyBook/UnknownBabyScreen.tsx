import { CentredScreen } from '@/components/layout/CentredScreen';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { BabyBookService } from '@/modules/healthRecords/service';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/**
 * Replaces a screen whose baby is not in the store. The baby may be new, so this screen fetches the list of babies that
 * have a baby book, and waits until the baby's patient record has loaded. Then the original screen opens.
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
  // A child with a patient record can still have no baby book in the app, for example because the child is too old.
  const isBabyBookMissing = babyBookTokens && (!babyBookTokens.includes(babyToken) || hasPatientRecord);
  // Some patient records could not be fetched, perhaps including the baby's record.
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
