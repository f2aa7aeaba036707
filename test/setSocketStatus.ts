import { act } from '@testing-library/react';

import { Connection, type SocketStatus } from '@/core/slices/connection';
import { store } from '@/core/store/store';

/** What the app takes its live connection for; the sandbox itself stays within reach. */
export const setSocketStatus = (status: SocketStatus) =>
  act(() => void store.dispatch(Connection.updateStatus({ target: 'socketConnection', value: status })));
