import { ScreenIDs } from '@/core/screenNames';

/** How analytics call a route; one without an id goes by its own name. */
export const screenIDOf = (routeName: string) => ScreenIDs[routeName] ?? routeName;
