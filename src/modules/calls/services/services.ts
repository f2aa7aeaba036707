import type { ComponentType, ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { Adapter, CallLayer } from '../layer/CallLayer';
import type { Media, ServiceName } from '../layer/state';

export type AdapterProps = { ctx: CallLayer; ref: Ref<Adapter> };

export type VideoProps = {
  identity: string;
  media?: Media;
  /** The patient's own small picture, one tile of several, or the only one. */
  place: 'thumbnail' | 'grid' | 'single';
  style: StyleProp<ViewStyle>;
};

export type VideoService = {
  Provider: ComponentType<{ children?: ReactNode }>;
  /** Connects the layer to the service for one call. As it goes, it leaves the room and lets go of all devices. */
  Adapter: ComponentType<AdapterProps>;
  Video: ComponentType<VideoProps>;
};

/** The back end chooses one for each call. */
export const services: Record<ServiceName, () => VideoService> = {
  twilio: () => require('./Twilio').Twilio,
  zoom: () => require('./Zoom').Zoom,
};
