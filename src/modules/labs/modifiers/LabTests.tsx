import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { navigationRef } from '@/core/navigation/references';
import { getFileKind } from '@/modules/files/kinds';
import { createFileListModifier, type FileListModifier } from '@/modules/files/modifiers/createFileListModifier';
import type { FileCardRecord } from '@/modules/files/received/fileCards';
import { Language } from '@/texts/Language';

const isLabRequest = ({ pagetype, sender, channelid, token }: FileCardRecord) =>
  pagetype
    ? ['tests', 'both'].includes(getFileKind(pagetype).orders ?? '')
    : Boolean(sender === 'doctor' && channelid && token);

const NoRequests = () => <EmptyState {...EmptyStateInfo.LabRequests} />;

/** The lab requests that doctors have sent. */
export const LabTests: FileListModifier = (host) => ({
  ...createFileListModifier(host, {
    filters: { files: isLabRequest },
    uploadTitle: 'Upload Lab Request File',
    buttonText: Language.get('txt297'),
    hideCoupons: true,
    onChoose(payload) {
      if (host.params.willGoBack) host.returnWithData([payload]);
      else navigationRef.navigate('BlankRequest__LabRequest', payload);
    },
  }),
  emptyComponent: NoRequests,
});
