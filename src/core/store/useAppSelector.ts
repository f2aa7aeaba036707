import { useSelector } from 'react-redux';

import type { RootState } from './rootReducer';

/** Selects a value from the store. The component only renders again when the selected value changes. */
export const useAppSelector = useSelector.withTypes<RootState>();
