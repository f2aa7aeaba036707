import { useMemo } from 'react';

import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { FileCardList } from '../../card/FileCardList';
import { sortFunc } from '../../received/createGroupedReceivedFiles';
import { labResultCard, receivedCard } from '../../received/fileCards';
import type { ReceivedFile } from '../../schemas';
import { keyOf, useFolder, useFolderTitle, useStoredFiles } from './useFolder';

/** What one doctor's clinic has shared with one patient. */
export function FileFolderScreen({ route: { params } }: ScreenProps<'FileFolder'>) {
  const token = params?.tokenObject?.token ?? '';
  const { doctor, patient } = useDoctorAndPatient(token);
  const title = useFolderTitle(patient, doctor?.displayname);
  const known = useAppSelector((state) => state.DoctorPatientsList);
  const results = useStoredFiles('labresults', token);
  const { ready, stored, more, ...folder } = useFolder('session', params?.tokenObject, 'labresults');

  const files = useMemo(() => {
    const cardOf = (file: ReceivedFile) => ({ token, ...receivedCard(token, file, known) });
    const resultCards = results.map((result) => ({ ...labResultCard(result, known), token }));
    return [...[...stored.map(cardOf), ...resultCards].sort(sortFunc), ...more.map(cardOf)];
  }, [token, known, stored, results, more]);

  return (
    <PlainScreen ready={ready} disableScroll title={title} showSafeAreaBottom={false}>
      <FileCardList
        files={files}
        keyExtractor={keyOf}
        header={<TopBarBuffer />}
        reading={folder}
        onEndReached={folder.loadMore}
      />
    </PlainScreen>
  );
}
