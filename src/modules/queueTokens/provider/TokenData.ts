import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import type { TokenObject } from '@/core/tokenObject';
import { EMPTY_VALUES } from '@/core/values';

import { InitialData } from './useRecordLists';
import { useTokenData } from './useTokenData';

export type RefreshOptions = {
  /** Gets the valid records if the account's list of them changed, else nothing. */
  success?: (records?: TokenObject[]) => void;
  catch?: (failure?: unknown) => void;
  /** Doesn't wait for a fetch that is under way, and takes over the list of records in any case. */
  firstAttempt?: boolean;
};

export type TokenDataValue = {
  /** Whether either of the next two holds. */
  refreshing: boolean;
  refreshing__fetchAccountDetails: boolean;
  refreshing__getTokenDetails: boolean;
  /** Why the account's details last didn't come in. */
  failure?: Partial<RequestFailure>;
  /** Whether records may be missing, or the patient and doctor behind some of them. */
  isIncomplete: boolean;
  /** The same, once it has lasted: for a note beside what is shown. */
  isStale: boolean;
  /** Fetches the account's details. Who asks during a fetch gets the outcome of that one. */
  refreshFunc(options?: RefreshOptions): void;
  data: {
    /** The ids of the account's doctors, sorted. */
    doctorsList: string[];
    /** Always empty: what an older version of the app left can't be claimed any more. */
    unclaimedMigrationTokens: string[];
    unclaimedMigrationTokensByDoctor: Record<string, string[]>;
    /** The channels behind each tab. */
    targetIDs: { 'Tabbed/Messages'?: string[]; 'Tabbed/Files'?: string[] };
    /** The records whose threads the inbox lists, the app's own announcements among them. */
    targetIDsTokens: TokenObject[];
  };
};

const withoutProvider: TokenDataValue = {
  refreshing: false,
  refreshing__fetchAccountDetails: false,
  refreshing__getTokenDetails: false,
  isIncomplete: false,
  isStale: false,
  refreshFunc: EMPTY_VALUES.emptyFunction,
  data: InitialData,
};

/** The account's patient records, kept fresh. What is known of each lies in the store's `DoctorPatientsList`. */
export const TokenData = createDataProvider('_tokenData', withoutProvider, useTokenData);
