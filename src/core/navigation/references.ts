import { createNavigationContainerRef } from '@react-navigation/native';

/** The navigation container; `current` is null until it stands. */
export const navigationRef = createNavigationContainerRef();

/** The names of the open routes from the root to the screen in front; the shell keeps it up to date. */
export const routeNameRef: { current: string[] } = { current: [] };

/** Whether somebody is signed in, as the root stack last drew it. */
export const authenticated: { current: boolean } = { current: false };

/** Leads from a link, or from the bare query of one, to its screen; the shell knows the ways and sets it. */
export const linkHandler: { current: (address: string) => void } = { current: () => {} };
