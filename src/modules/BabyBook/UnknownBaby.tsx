/*
 * Decides what to show for one child while it is unclear whether a baby book exists: loading, a
 * failed load, or a note that the book could not be found. The fetched list of tokens is combined
 * with the patient records in the store. Both notes retry by fetching the list again.
 */
import { CentredScreen } from '@/components/layout/CentredScreen';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useRead } from '@/core/reading/useRead';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { BabyBookService } from '@/modules/healthRecords/service';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/** The named baby may be new: asks which children have a baby book, and waits for what the app learns of its record. */
export function UnknownBaby({ token }: { token: string }) {
  const { value: admitted, isBusy, hasFailed, refresh } = useRead(BabyBookService.getWhitelistedTokens, [token]);
  const lacksRecord = TokenData.useValue(({ isIncomplete }) => isIncomplete);
  const isRecordKnown = useAppSelector((state) => token in state.DoctorPatientsList.data);
  // Stays falsy until the list has arrived, so a slow request never reads as a missing book. A
  // listed token also counts once its record is known.
  const isMissing = admitted && (!admitted.includes(token) || isRecordKnown);
  return (
    <PlainScreen ready disableScroll topBarType="default" title="Baby Book">
      {isMissing ? (
        <CentredScreen>
          <ProblemNote message="This child's baby book could not be found." onRetry={refresh} isRetrying={isBusy} />
        </CentredScreen>
      ) : (
        <LoadingOrError
          contentName="The baby book"
          hasFailed={hasFailed || (!!admitted && lacksRecord)}
          onRetry={refresh}
        />
      )}
    </PlainScreen>
  );
}
