import { createDataProvider } from './createDataProvider';
import { InitialData, type TokenDataValue } from './tokenDataValue';
import { useTokenData } from './useTokenData';

const withoutProvider: TokenDataValue = {
  refreshing: false,
  refreshing__fetchAccountDetails: false,
  refreshing__getTokenDetails: false,
  refreshFunc: () => {},
  data: InitialData,
};

/** The account's patient records, kept fresh. What is known of each lies in the store's `DoctorPatientsList`. */
export const TokenData = createDataProvider('_tokenData', withoutProvider, useTokenData);
