import { type StackActionType, StackActions as untyped } from '@react-navigation/native';

import type { RouteArgs } from './Route';

type Opens = (...route: RouteArgs) => StackActionType;

/** The router's own, but they take only the app's routes, each with its parameters. */
export const StackActions: Pick<typeof untyped, 'pop' | 'popToTop'> & Record<'push' | 'replace' | 'popTo', Opens> =
  untyped;
