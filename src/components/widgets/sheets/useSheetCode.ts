import { adviceFor } from '@/core/requests/adviceFor';
import { tellError } from '@/core/snackbar/tell';
import { useLoaded } from '@/platform/useLoaded';

/** The code of a sheet that opens. When it can't be had the sheet closes again, and the next press asks anew. */
export const useSheetCode = <Code>(load: () => Promise<Code>, close: () => void): Code | undefined =>
  useLoaded(load, () => {
    tellError(adviceFor());
    close();
  });
