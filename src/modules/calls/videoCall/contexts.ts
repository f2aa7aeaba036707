import { type Context, createContext, useContext } from 'react';

import { type ContextStore, createContextSelector } from '@/core/contextStore';

import type { RTCState } from './state';
import { VideoCall } from './VideoCall';

export const RTCContext = createContext(new VideoCall());

export const useRTCActions = (): VideoCall => useContext(RTCContext);

/** Selects a part of the video call's state. The component only renders again when this part changes. */
export const useRTCSelector = createContextSelector(RTCContext as unknown as Context<ContextStore<RTCState>>);
