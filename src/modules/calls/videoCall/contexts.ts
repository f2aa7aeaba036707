import { type Context, createContext, useContext } from 'react';

import { type ContextStore, createContextSelector } from '@/core/contextStore';

import type { RTCState } from './state';
import { VideoCall } from './VideoCall';

export const RTCContext = createContext(new VideoCall());

export const useRTCActions = (): VideoCall => useContext(RTCContext);

/** The component only renders again when the selected part of the state changes. */
export const useRTCSelector = createContextSelector(RTCContext as unknown as Context<ContextStore<RTCState>>);
