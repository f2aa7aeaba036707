import { useAppSelector } from '@/core/store/useAppSelector';
import type { BasketPrescription } from '@/modules/orders/basket/schemas';

const imagesExts = ['.png', '.jpeg', '.jpg'];

export const isPicture = (uploadid = ''): boolean => imagesExts.some((end) => uploadid.toLowerCase().includes(end));

/** The patient record through which a doctor sent it. A file from the phone has none, whatever it has replaced. */
export const getPrescriptionToken = (prescription?: BasketPrescription): string | undefined =>
  prescription?.source === 'custom' ? undefined : prescription?.token || undefined;

export const useUploadRecord = (uploadid = '') => useAppSelector((state) => state.Files.cache.all[uploadid]);
