import { createFileListModifier, type FileListModifier } from '@/modules/files/modifiers/createFileListModifier';
import { Language } from '@/texts/Language';

import { NoPrescriptions } from '../prescriptions/NoPrescriptions';
import { allowedFileTypes } from '../prescriptions/useValidPrescriptionsList';

/** What doctors have sent that can be added to an order of medicines. */
export const Prescriptions: FileListModifier = (host) => {
  const { current, hasCoupons } = host.params;
  const added = new Set(current?.map(({ uploadid }) => uploadid));
  const list = createFileListModifier(host, {
    filters: {
      files: ({ pagetype = '', uploadid }) => allowedFileTypes.includes(pagetype) && !added.has(uploadid),
      allowDisableButton: (coupons) => hasCoupons != null && hasCoupons !== coupons.length > 0,
    },
    uploadTitle: 'Upload Prescription File',
    buttonText: Language.get('txt064'),
    onChoose: (payload) => host.returnWithData([payload]),
  });
  return { ...list, emptyComponent: NoPrescriptions };
};
