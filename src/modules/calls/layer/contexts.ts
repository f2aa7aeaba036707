import { type Context, createContext, useContext } from 'react';

import { type ContextStore, createContextSelector } from '@/core/contextStore';

import { CallLayer } from './CallLayer';
import type { RTCState } from './state';

export const RTCContext = createContext(new CallLayer());

export const useRTCActions = (): CallLayer => useContext(RTCContext);

/** Draws its component again only when the selected part of the call's state is another one. */
export const useRTCSelector = createContextSelector(RTCContext as unknown as Context<ContextStore<RTCState>>);
