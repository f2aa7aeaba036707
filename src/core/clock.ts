import type { Dayjs } from 'dayjs';

import { serverNow } from './dates/instants';
import { philNow, philToday } from './dates/philippineTime';
import { store } from './store/store';

/** How far the server's clock is ahead of the phone's, as last heard. */
const delta = () => store.getState().Time.delta;

/** The true instant now by the server's clock: to send, store or compare. */
export const instantNow = (): Dayjs => serverNow(delta());

/** Now and the start of today on Philippine clocks: to show, or to count days from. */
export const philippineNow = (): Dayjs => philNow(delta());
export const philippineToday = (): Dayjs => philToday(delta());
