import type { ZoomVideoSdkUserType as ZoomUser } from '@zoom/react-native-videosdk';
import { type ReactNode, useEffect, useImperativeHandle, useState } from 'react';
import { DeviceEventEmitter } from 'react-native';

import { loadZoom } from '@/platform/call/zoom';
import { systemName } from '@/platform/device/device';

import { patientID } from '../constants';
import type { MediaState } from '../videoCall/state';
import type { VideoCall, VideoServiceAdapter } from '../videoCall/VideoCall';
import type { AdapterProps, VideoProps, VideoService } from './videoServices';

const sdk = loadZoom();
type ZoomClient = ReturnType<typeof sdk.useZoom>;

/** Converts Zoom's network status to the levels of `networkQuality`. */
const NetworkValueMapper: Record<string, number> = {
  ZoomVideoSDKNetwork_None: 0,
  ZoomVideoSDKNetwork_Bad: 1,
  ZoomVideoSDKNetwork_Normal: 3,
  ZoomVideoSDKNetwork_Good: 5,
};

/** Debounce delays. */
const mediaDelayMs = 300;
const networkQualityDelayMs = 150;

const sessionIdleTimeoutMins = 5;

/** Zoom's log would contain the patient's credential for the call. */
const config = { enableLog: false };

const Provider = ({ children }: { children?: ReactNode }) => (
  <sdk.ZoomVideoSdkProvider config={config}>{children || <LateJoinGuard />}</sdk.ZoomVideoSdkProvider>
);

/**
 * Rendered while no call uses Zoom. Zoom can't cancel a join, so it sometimes joins a call that the patient has already
 * ended. This component then leaves it.
 */
function LateJoinGuard() {
  const zoom = useZoomClient();
  useEffect(() => {
    const subscription = zoom.addListener(sdk.EventType.onSessionJoin, () => leaveSession(zoom));
    return () => subscription.remove();
  }, [zoom]);
  return null;
}

/** `useZoom` returns a new object in each render, which would run the effects again. */
function useZoomClient(): ZoomClient {
  const newestClient = sdk.useZoom();
  const [zoom] = useState(newestClient);
  return zoom;
}

function Adapter({ videoCall, ref }: AdapterProps) {
  const zoom = useZoomClient();
  useImperativeHandle(ref, () => createAdapter(zoom, videoCall), [zoom, videoCall]);
  useEffect(() => handleZoomEvents(zoom, videoCall), [zoom, videoCall]);
  useEffect(() => rotateVideoWithPhone(zoom), [zoom]);
  return null;
}

async function ignoreErrors<Result>(task: () => Result | Promise<Result>): Promise<Result | undefined> {
  try {
    return await task();
  } catch {
    return undefined;
  }
}

function leaveSession(zoom: ZoomClient): void {
  // Only the host can end the session for all participants, and the patient is never the host.
  const shouldEndSession = false;
  void ignoreErrors(() => zoom.leaveSession(shouldEndSession));
}

function createAdapter(zoom: ZoomClient, videoCall: VideoCall): VideoServiceAdapter {
  const { audioHelper, videoHelper } = zoom;
  /** Returns `undefined` if the task fails. */
  const switchDevice = async (isEnabled: boolean, task: () => Promise<unknown>) => {
    const result = await ignoreErrors(task);
    return result === sdk.Errors.Success ? isEnabled : undefined;
  };
  return {
    async connect({ channelid, accessToken, userName }) {
      try {
        await zoom.joinSession({
          sessionName: channelid,
          token: accessToken,
          userName,
          audioOptions: { connect: true, mute: false, autoAdjustSpeakerVolume: false },
          videoOptions: { localVideoOn: true },
          sessionIdleTimeoutMins,
        });
      } catch {
        videoCall.onRoomDidFailToConnect();
      }
    },
    disconnect: () => leaveSession(zoom),
    setLocalVideoEnabled: (isEnabled) =>
      switchDevice(isEnabled, () => (isEnabled ? videoHelper.startVideo() : videoHelper.stopVideo())),
    async setLocalAudioEnabled(isEnabled) {
      const zoomUserId = videoCall.value.media[patientID]?.userId;
      if (!zoomUserId) return undefined;
      return switchDevice(isEnabled, () =>
        isEnabled ? audioHelper.unmuteAudio(zoomUserId) : audioHelper.muteAudio(zoomUserId),
      );
    },
    setSpeaker: (isOn) => void ignoreErrors(() => audioHelper.setSpeaker(isOn)),
    flipCamera: () => void ignoreErrors(() => videoHelper.switchCamera()),
  };
}

/** `customUserId` is this app's id of the participant, `userId` is Zoom's id. */
async function fetchMediaState(user: ZoomUser): Promise<{ customUserId: string; mediaState: MediaState }> {
  // The users in events are plain objects. Only this class has the methods that return the status.
  const { customUserId, userId, userName, audioStatus, videoStatus } = new sdk.ZoomVideoSdkUser(user);
  const [isSpeaking, hasVideo, isMuted] = await Promise.all([
    audioStatus.isTalking(),
    videoStatus.isOn(),
    audioStatus.isMuted(),
  ]);
  return { customUserId, mediaState: { userId, userName, isSpeaking, hasVideo, hasAudio: !isMuted } };
}

/** Updates `videoCall` when Zoom sends an event. Returns a function that stops this and leaves Zoom's session. */
function handleZoomEvents(zoom: ZoomClient, videoCall: VideoCall): () => void {
  const timers = new Map<string, ReturnType<typeof setTimeout>>();
  let isActive = true;
  const debounce = (timerName: string, delayMs: number, task: () => void) => {
    clearTimeout(timers.get(timerName));
    timers.set(timerName, setTimeout(task, delayMs));
  };

  const updateAllParticipants = () =>
    ignoreErrors(async () => {
      const users = [await zoom.session.getMySelf(), ...(await zoom.session.getRemoteUsers())];
      const participants = await Promise.all(users.map(fetchMediaState));
      if (!isActive) return;
      const previousMedia = videoCall.value.media;
      const newMedia: Record<string, MediaState> = {};
      for (const { customUserId, mediaState } of participants) {
        newMedia[customUserId] = { ...previousMedia[customUserId], ...mediaState };
      }
      videoCall.setMedia(newMedia);
      videoCall.updateParticipants(participants.map(({ customUserId }) => customUserId));
    });

  const updateChangedUser = async (user: ZoomUser) => {
    const participant = await ignoreErrors(() => fetchMediaState(user));
    if (!participant || !isActive) return;
    videoCall.updateMedia(participant.customUserId, participant.mediaState);
  };

  // The debounce loses no change, because each update fetches the status of both video and audio.
  const handleMediaChange = ({ changedUsers = [] }: { changedUsers?: ZoomUser[] }) => {
    for (const user of changedUsers) {
      debounce(`status ${user.customUserId}`, mediaDelayMs, () => updateChangedUser(user));
    }
  };

  const handlers = {
    onSessionJoin() {
      videoCall.onRoomDidConnect();
      void updateAllParticipants();
    },
    onSessionLeave: () => videoCall.onRoomDidDisconnect(),
    onError() {
      // If Zoom rejects a join, `joinSession` still succeeds, and then this event follows.
      if (videoCall.value.connectionState === 'CONNECTING') videoCall.onRoomDidFailToConnect();
    },
    onUserJoin: updateAllParticipants,
    onUserLeave: updateAllParticipants,
    onCommandReceived: updateAllParticipants,
    onUserActiveAudioChanged: handleMediaChange,
    onUserVideoStatusChanged: handleMediaChange,
    onUserAudioStatusChanged: handleMediaChange,
    onUserShareStatusChanged({ user, shareAction }: { user: ZoomUser; shareAction?: { shareStatus: unknown } }) {
      const shareStatus = shareAction?.shareStatus;
      const isSharing = shareStatus === sdk.ShareStatus.Start || shareStatus === sdk.ShareStatus.Resume;
      for (const userId of Object.keys(videoCall.value.media)) {
        // When a participant stops sharing a screen, `sharing` becomes false for all participants.
        const hasChanged = !isSharing || userId === user.customUserId;
        if (hasChanged) videoCall.updateMedia(userId, { sharing: isSharing });
      }
    },
    onUserVideoNetworkStatusChanged({ user, status }: { user: ZoomUser; status: string }) {
      const userId = user.customUserId;
      const level = NetworkValueMapper[status] ?? 0;
      debounce(`quality ${userId}`, networkQualityDelayMs, () => videoCall.qualityLevel(userId, level));
    },
  };
  const subscriptions = Object.entries(handlers).map(([eventName, handler]) =>
    zoom.addListener(sdk.EventType[eventName as keyof typeof handlers], handler),
  );

  return () => {
    isActive = false;
    for (const subscription of subscriptions) subscription.remove();
    for (const timer of timers.values()) clearTimeout(timer);
    leaveSession(zoom);
  };
}

/** For Android: how many quarter turns the video needs. The keys are the phone's rotation in degrees. */
const quarterTurns: Record<number, number> = { [-90]: 1, 180: 2, 90: 3 };
/** For an iPhone that is upside down: the video's rotation in degrees. The keys are the phone's previous rotation. */
const upsideDownRotations: Record<number, number> = { 0: 180, 90: -90, [-90]: 90, 180: 90 };

/** Returns the value for Zoom's `rotateMyVideo`: quarter turns on Android, degrees on iPhones. */
function getVideoRotation(phoneDegrees: number, previousPhoneDegrees: number): number {
  if (systemName !== 'ios') return quarterTurns[phoneDegrees] ?? 0;
  const isUpsideDown = phoneDegrees === 180;
  return isUpsideDown ? (upsideDownRotations[previousPhoneDegrees] ?? 0) : 0;
}

/** Zoom doesn't notice when the phone is turned, so the app has to rotate the patient's video. */
function rotateVideoWithPhone(zoom: ZoomClient): () => void {
  let previousPhoneDegrees = 0;
  // On Android, React Native sends this event when the phone is turned.
  const subscription = DeviceEventEmitter.addListener('namedOrientationDidChange', (event) => {
    const { rotationDegrees: phoneDegrees = 0 } = event as { rotationDegrees?: number };
    const videoRotation = getVideoRotation(phoneDegrees, previousPhoneDegrees);
    previousPhoneDegrees = phoneDegrees;
    void ignoreErrors(() => zoom.videoHelper.rotateMyVideo(videoRotation));
  });
  return () => subscription.remove();
}

function Video({ media, layout, style }: VideoProps) {
  if (!media?.userId) return null;
  const { Resolution720P, ResolutionAuto } = sdk.VideoResolution;
  return (
    <sdk.ZoomView
      userId={media.userId}
      sharing={media.sharing}
      videoAspect={sdk.VideoAspect.Original}
      videoResolution={layout === 'single' ? Resolution720P : ResolutionAuto}
      isPiPView={false}
      style={style}
    />
  );
}

export const Zoom: VideoService = { Provider, Adapter, Video };
