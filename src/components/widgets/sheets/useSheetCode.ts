import { adviceFor } from '@/core/requests/adviceFor';
import { showError } from '@/core/snackbar/showMessage';
import { useLazyModule } from '@/platform/useLazyModule';

/**
 * Loads the module with the code of a sheet. If that fails, shows an error and closes the sheet, so that the patient can
 * open it again to retry.
 */
export const useSheetCode = <SheetModule>(
  loadModule: () => Promise<SheetModule>,
  closeSheet: () => void,
): SheetModule | undefined =>
  useLazyModule(loadModule, () => {
    showError(adviceFor());
    closeSheet();
  });
