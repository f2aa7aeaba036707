import { ScreenIDs } from '@/core/screenNames';

/** Returns the name of a route in analytics. */
export const getScreenID = (routeName: string) => ScreenIDs[routeName] ?? routeName;
