import { getAdvice } from '@/core/requests/getAdvice';
import { showError } from '@/core/snackbar/showMessage';
import { useLazyModule } from '@/platform/useLazyModule';

/**
 * Loads the module with the code of a sheet. If that fails, shows an error and closes the sheet. The patient can retry
 * by opening the sheet again.
 */
export const useSheetCode = <SheetModule>(
  loadModule: () => Promise<SheetModule>,
  closeSheet: () => void,
): SheetModule | undefined =>
  useLazyModule(loadModule, () => {
    showError(getAdvice());
    closeSheet();
  });
