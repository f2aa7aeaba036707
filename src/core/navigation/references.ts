import { createNavigationContainerRef } from '@react-navigation/native';

/** The navigation container. `current` is null until the container is mounted. */
export const navigationRef = createNavigationContainerRef();

/**
 * The names of the focused routes, from the root navigator to the visible screen. `trackScreenChanges` updates them.
 */
export const routeNameRef: { current: string[] } = { current: [] };

/** Whether the patient is signed in, as of the last render of the root stack. */
export const authenticated: { current: boolean } = { current: false };

/**
 * Opens the screen that belongs to a URL, or to a query string alone. `src/shell/links` sets `current` when the app
 * starts, because the features can't import that code.
 */
export const linkHandler: { current: (url: string) => void } = { current: () => {} };
