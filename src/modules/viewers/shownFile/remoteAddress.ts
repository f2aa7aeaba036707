import { type FileReference, UIFetchByCloudFileType } from '@/modules/files/cloud/UIFetchByCloudFileType';

/** A newly signed address, whatever is known of an older one. Nothing where none is to be had. */
export async function remoteAddress(file: FileReference): Promise<string | undefined> {
  let address: string | undefined;
  await UIFetchByCloudFileType(file, {
    success({ data }) {
      // Without its document's id, an ID or a prescription comes in the list of all.
      const listed = 'ids' in data ? data.ids.findLast(({ uploadid }) => uploadid === file.uploadid) : undefined;
      address = (listed ?? (data as { url?: string })).url;
    },
  });
  return address;
}
