/*
 * Narrows the shared file list to records that can serve as a lab request, and decides where a
 * chosen one goes. The shared settings do the listing; the filter, the texts and the handling of
 * the choice are supplied here.
 */
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { navigationRef } from '@/core/navigation/references';
import { getFileKind } from '@/modules/files/kinds';
import { createFileListSettings, type FileListSettingsFactory } from '@/modules/files/modifiers/createFileListSettings';
import type { FileCardRecord } from '@/modules/files/received/fileCards';
import { Language } from '@/texts/Language';

/**
 * A record with a page type counts if its kind can order tests, alone or together with medicines.
 * Without a page type, it must come from a doctor and have both a channel id and a token.
 */
function isLabRequest({ pagetype, sender, channelid, token }: FileCardRecord): boolean {
  if (!pagetype) return Boolean(sender === 'doctor' && channelid && token);
  const { orderableItems } = getFileKind(pagetype);
  return orderableItems === 'tests' || orderableItems === 'medicinesAndTests';
}

const NoLabRequests = () => <EmptyState {...EmptyStateInfo.LabRequests} />;

/** The list of the lab requests that the patient has received from doctors. */
export const LabTests: FileListSettingsFactory = (screen) => ({
  ...createFileListSettings(screen, {
    filters: { files: isLabRequest },
    uploadTitle: 'Upload Lab Request File',
    buttonText: Language.get('txt297'),
    hideCoupons: true,
    // With `willGoBack`, the caller gets an array, even though only one request is chosen.
    // Otherwise the record itself becomes the parameters of the next screen.
    onChoose(labRequest) {
      if (screen.params.willGoBack) screen.returnWithData([labRequest]);
      else navigationRef.navigate('BlankRequest__LabRequest', labRequest);
    },
  }),
  emptyComponent: NoLabRequests,
});
