import { act } from '@testing-library/react';

import { Connection, type SocketStatus } from '@/core/slices/connection';
import { store } from '@/core/store/store';

/** Changes the status of the socket in the store, but not the real connection. */
export const setSocketStatus = (status: SocketStatus) =>
  act(() => void store.dispatch(Connection.updateStatus({ target: 'socketConnection', value: status })));
