import type { ComponentType, ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { MediaState, ServiceName } from '../videoCall/state';
import type { VideoCall, VideoServiceAdapter } from '../videoCall/VideoCall';

export type AdapterProps = { videoCall: VideoCall; ref: Ref<VideoServiceAdapter> };

export type VideoProps = {
  /** The participant's user id. */
  identity: string;
  media?: MediaState;
  /**
   * - "thumbnail": the small video of the patient
   * - "grid": one of several videos of the same size
   * - "single": the only large video
   */
  layout: 'thumbnail' | 'grid' | 'single';
  style: StyleProp<ViewStyle>;
};

export type VideoService = {
  Provider: ComponentType<{ children?: ReactNode }>;
  /**
   * Reports the service's events to `videoCall`, and sets `ref` to the functions that control the service. An adapter
   * must leave the room when it unmounts, to turn off camera and microphone.
   */
  Adapter: ComponentType<AdapterProps>;
  Video: ComponentType<VideoProps>;
};

const videoServiceLoaders: Record<ServiceName, () => VideoService> = {
  twilio: () => require('./Twilio').Twilio,
  zoom: () => require('./Zoom').Zoom,
};

/** Loads the code of a video service. The back end decides which service a call uses. */
export const loadVideoService = (serviceName: ServiceName): VideoService => videoServiceLoaders[serviceName]();
