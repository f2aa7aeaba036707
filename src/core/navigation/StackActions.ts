import { type StackActionType, StackActions as untypedStackActions } from '@react-navigation/native';

import type { RouteArgs } from './Route';

type CreateRouteAction = (...route: RouteArgs) => StackActionType;

/** React Navigation's stack actions, typed so that they accept only the app's routes and their params. */
export const StackActions: Pick<typeof untypedStackActions, 'pop' | 'popToTop'> &
  Record<'push' | 'replace' | 'popTo', CreateRouteAction> = untypedStackActions;
