import Document from '@tabler/icons/outline/file-text.svg';
import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';

import { ProductImage } from '../components/ProductImage';
import { hasImageExtension, useStoredFile } from './files';

const { gray100, gray400 } = Theme.Colors.brand;

/** Shows an icon if the prescription's file is not an image. */
export function PrescriptionThumbnail({ uploadid, round }: { uploadid?: string; round?: boolean }) {
  const fileURL = useStoredFile(uploadid)?.url;
  const isImage = hasImageExtension(uploadid);
  return (
    <ProductImage
      imageURI={isImage ? fileURL : undefined}
      fallback={<Document width={22} height={22} color={gray400} strokeWidth={1.5} />}
      style={[styles.frame, { borderRadius: round ? 20 : 8 }]}
    />
  );
}

const styles = StyleSheet.create({
  frame: { width: 40, height: 40, padding: 3, overflow: 'hidden', borderWidth: 1, borderColor: gray100 },
});
