import { adviceFor } from '@/core/requests/adviceFor';
import { showError } from '@/core/snackbar/showMessage';
import { useLazyModule } from '@/platform/useLazyModule';

/** The code of a sheet that opens. When it can't be had the sheet closes again, and the next press asks anew. */
export const useSheetCode = <Code>(load: () => Promise<Code>, close: () => void): Code | undefined =>
  useLazyModule(load, () => {
    showError(adviceFor());
    close();
  });
