import { useSelector } from 'react-redux';

import type { RootState } from './rootReducer';

/** What the selector gives for the present state; draws the component again only when that is another value. */
export const useAppSelector = useSelector.withTypes<RootState>();
