import { StyleSheet } from 'react-native';

import { FileCardV3 } from '@/modules/files/card/FileCardV3';
import type { FileCardProps } from '@/modules/files/card/types';
import { getTitleHeader } from '@/modules/files/titles';

import type { TokenDetails } from '../../kit/contexts';
import { getFileExtension, useFileCache } from './useFileCache';

type Props = FileCardProps & { url?: string; name?: string; tokenDetails?: TokenDetails; showExtension?: boolean };

/** A small card that opens the file when pressed. */
export function FileThumbnail({ tokenDetails, showExtension = true, ...sentFile }: Props) {
  const { fileInfo: storedFile, cloudFileType } = useFileCache(sentFile);
  const title = sentFile.titleHeader || getTitleHeader(sentFile);
  const urlToOpen = sentFile.url || storedFile?.url;
  const extension = getFileExtension(sentFile);
  const fileDetails = {
    ...sentFile,
    ...storedFile,
    // Chats are fetched more often than files, so the message has newer coupons than the stored file.
    coupons: sentFile.coupons ?? storedFile?.coupons,
  };
  return (
    <FileCardV3
      cardStyle={styles.card}
      {...fileDetails}
      cloudFileType={cloudFileType}
      title={title}
      titleHeader={title}
      extension={showExtension ? extension : undefined}
      doctorName={tokenDetails?.doctorName}
      patientName={tokenDetails?.patientName}
      selectedToken={sentFile.token}
      type="small"
      extraProps={urlToOpen ? { url: urlToOpen, extension } : undefined}
    />
  );
}

const styles = StyleSheet.create({ card: { minWidth: 180, paddingRight: 14 } });
