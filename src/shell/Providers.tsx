import type { ComponentType, ReactNode } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider as ReduxProvider } from 'react-redux';

import { FeatureFlagsProvider } from '@/core/flags/FeatureFlagsProvider';
import { RemoteFlagClient } from '@/core/flags/RemoteFlagClient';
import { TempForceChange } from '@/core/flags/TempForceChange';
import { BreakpointProvider } from '@/core/layout/BreakpointProvider';
import { TileDimensionsProvider } from '@/core/layout/TileDimensionsProvider';
import { TooltipViewProvider } from '@/core/layout/TooltipViewProvider';
import { nestProviders } from '@/core/nestProviders';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { store } from '@/core/store/store';
import { CallWatch } from '@/modules/calls/CallWatch';
import { RTCProvider } from '@/modules/calls/videoCall/RTCProvider';
import { WaitingRoomProvider } from '@/modules/calls/WaitingRoomProvider';
import { HMODirectProvider } from '@/modules/HMODirect/tracker/HMODirectProvider';
import { AnalyticsTEMPProvider } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { Renderless__DummyChat } from '@/modules/messaging/announcements';
import { OnDemandContextProvider } from '@/modules/onDemand/available/OnDemandContextProvider';
import { SocketProvider } from '@/modules/realtime/SocketProvider';
import { DoubleTapGuard } from '@/platform/input/DoubleTapGuard';

import { AccountChecker } from './account/AccountChecker';
import { DataProvidersContainer } from './DataProvidersContainer';
import { ErrorBoundary } from './ErrorBoundary';
import { Navigation } from './Navigation';
import { AccountDeletionFlow } from './services/AccountDeletionFlow';
import { AnalyticsTrackOrders } from './services/AnalyticsTrackOrders';
import { FirebaseUser } from './services/FirebaseUser';
import { Renderless__SettingsResetter } from './services/Renderless__SettingsResetter';
import { UUIDCache } from './services/UUIDCache';
import { AppVersionCheck } from './version/AppVersionCheck';

type Props = { children: ReactNode };

const SafeArea = ({ children }: Props) => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>{children}</SafeAreaProvider>
);

const StoreProvider = ({ children }: Props) => <ReduxProvider store={store}>{children}</ReduxProvider>;

/** These services also run while `AccountDeletionFlow` replaces the app. */
const BackgroundServices = ({ children }: Props) => (
  <>
    <UUIDCache />
    <FirebaseUser />
    <AnalyticsTrackOrders />
    <Renderless__SettingsResetter />
    <Renderless__DummyChat />
    {children}
  </>
);

const Snackbars = ({ children }: Props) => (
  <SnackbarContextProvider>
    {children}
    <SnackbarConsumer root position="top" />
  </SnackbarContextProvider>
);

/** The providers that the screens use, outermost first. Tests of single screens use them too. */
export const screenProviders: ComponentType<Props>[] = [
  SocketProvider,
  RTCProvider,
  CallWatch,
  WaitingRoomProvider,
  DataProvidersContainer,
  OnDemandContextProvider,
  HMODirectProvider,
  Snackbars,
  TileDimensionsProvider,
  TooltipViewProvider,
  AnalyticsTEMPProvider,
];

/** All providers of the app, outermost first. */
const appProviders: ComponentType<Props>[] = [
  ErrorBoundary,
  SafeArea,
  DoubleTapGuard,
  StoreProvider,
  BackgroundServices,
  AccountDeletionFlow,
  Navigation,
  BreakpointProvider,
  FeatureFlagsProvider,
  AppVersionCheck,
  AccountChecker,
  ...screenProviders,
  TempForceChange,
  RemoteFlagClient,
];

export const Providers = ({ children }: Props) => nestProviders(appProviders, children);
