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
  const isInTokenList = babyBookTokens?.includes(babyToken);
  // This screen closes as soon as the baby is in the store. If it is still open although the patient record has loaded,
  // the child has no baby book, for example because the child is too old.
  const isBabyBookMissing = babyBookTokens && (!isInTokenList || hasPatientRecord);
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
