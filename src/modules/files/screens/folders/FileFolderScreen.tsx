/*
 * Combines the files and lab results of one patient record into a single list of cards. The token
 * from the route selects the stored data. `useFolder` fetches the first page of both types, but
 * further pages of the `session` files only. The lab results are therefore read from the store
 * separately, and the memo turns all of them into cards.
 */
import { useMemo } from 'react';

import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { FileCardList } from '../../card/FileCardList';
import { sortFunc } from '../../received/createGroupedReceivedFiles';
import { createLabResultCard, createReceivedFileCard } from '../../received/fileCards';
import type { ReceivedFile } from '../../schemas';
import { getFileKey, useFolder, useFolderTitle, useStoredFiles } from './useFolder';

/** Lists all files that a doctor has shared with a patient. */
export function FileFolderScreen({ route: { params } }: ScreenProps<'FileFolder'>) {
  const tokenObject = params?.tokenObject;
  const token = tokenObject?.token ?? '';
  const { doctor, patient } = useDoctorAndPatient(token);
  const title = useFolderTitle(patient, doctor?.displayname);
  const doctorsAndPatients = useAppSelector((state) => state.DoctorPatientsList);
  const labResults = useStoredFiles('labresults', token);
  const folder = useFolder({ fileType: 'session', tokenObject, additionalFileType: 'labresults' });
  const { ready, storedFiles, moreFiles, loadMore, query } = folder;

  const cards = useMemo(() => {
    const createFileCard = (file: ReceivedFile) => ({
      token,
      ...createReceivedFileCard(token, file, doctorsAndPatients),
    });
    // Here the folder's token comes last and replaces the card's own, because a lab result may
    // have none. In `createFileCard` it comes first and is only a default.
    const labResultCards = labResults.map((labResult) => ({
      ...createLabResultCard(labResult, doctorsAndPatients),
      token,
    }));
    const storedCards = [...storedFiles.map(createFileCard), ...labResultCards].sort(sortFunc);
    // Further pages stay below the sorted cards in the order they arrived, so loading more doesn't
    // move cards that are already listed.
    return [...storedCards, ...moreFiles.map(createFileCard)];
  }, [token, doctorsAndPatients, storedFiles, labResults, moreFiles]);

  return (
    <PlainScreen ready={ready} disableScroll title={title} showSafeAreaBottom={false}>
      <FileCardList
        files={cards}
        keyExtractor={getFileKey}
        header={<TopBarBuffer />}
        query={query}
        onEndReached={loadMore}
      />
    </PlainScreen>
  );
}
