import type { ZoomVideoSdkUserType as User } from '@zoom/react-native-videosdk';
import { type ReactNode, useEffect, useImperativeHandle, useState } from 'react';
import { DeviceEventEmitter } from 'react-native';

import { loadZoom } from '@/platform/call/zoom';
import { systemName } from '@/platform/device/device';

import { patientID } from '../constants';
import type { CallLayer, Adapter as Handle } from '../layer/CallLayer';
import type { Media } from '../layer/state';
import type { AdapterProps, VideoProps, VideoService } from './services';

const sdk = loadZoom();
type Session = ReturnType<typeof sdk.useZoom>;

const NetworkValueMapper: Record<string, number> = {
  ZoomVideoSDKNetwork_None: 0,
  ZoomVideoSDKNetwork_Bad: 1,
  ZoomVideoSDKNetwork_Normal: 3,
  ZoomVideoSDKNetwork_Good: 5,
};

/** Milliseconds in which only a person's last change counts. */
const statusPause = 300;
const qualityPause = 150;

/** Its own log would hold the call's credential. */
const config = { enableLog: false };

const Provider = ({ children }: { children?: ReactNode }) => (
  <sdk.ZoomVideoSdkProvider config={config}>{children || <Idle />}</sdk.ZoomVideoSdkProvider>
);

/** Between calls. Only what has been joined can be left, so a call that was given up may still let the patient in. */
function Idle() {
  const [zoom] = useState(sdk.useZoom());
  useEffect(() => {
    const lateJoin = zoom.addListener(sdk.EventType.onSessionJoin, () => leave(zoom));
    return () => lateJoin.remove();
  }, [zoom]);
  return null;
}

function Adapter({ ctx, ref }: AdapterProps) {
  // Its members last; only the record around them is new at each drawing.
  const [zoom] = useState(sdk.useZoom());
  useImperativeHandle(ref, () => handleOf(zoom, ctx), [zoom, ctx]);
  useEffect(() => listen(zoom, ctx), [zoom, ctx]);
  useEffect(() => followTurns(zoom), [zoom]);
  return null;
}

/** Gives nothing where the service fails. */
const attempt = async <Result,>(work: () => Result | Promise<Result>): Promise<Result | undefined> => {
  try {
    return await work();
  } catch {
    return undefined;
  }
};

/** The patient is never the host, who would end the session for all. */
const leave = (zoom: Session) => void attempt(() => zoom.leaveSession(false));

function handleOf(zoom: Session, ctx: CallLayer): Handle {
  const { audioHelper: audio, videoHelper: video } = zoom;
  const switched = async (on: boolean, work: () => Promise<unknown>) =>
    (await attempt(work)) === sdk.Errors.Success ? on : undefined;
  return {
    async connect({ channelid, accessToken, userName }) {
      try {
        await zoom.joinSession({
          sessionName: channelid,
          token: accessToken,
          userName,
          audioOptions: { connect: true, mute: false, autoAdjustSpeakerVolume: false },
          videoOptions: { localVideoOn: true },
          sessionIdleTimeoutMins: 5,
        });
      } catch {
        ctx.onRoomDidFailToConnect();
      }
    },
    disconnect: () => leave(zoom),
    setLocalVideoEnabled: (on) => switched(on, () => (on ? video.startVideo() : video.stopVideo())),
    async setLocalAudioEnabled(on) {
      const own = ctx.value.media[patientID]?.userId;
      return own ? switched(on, () => (on ? audio.unmuteAudio(own) : audio.muteAudio(own))) : undefined;
    },
    setSpeaker: (on) => void attempt(() => audio.setSpeaker(on)),
    flipCamera: () => void attempt(() => video.switchCamera()),
  };
}

/** Events bring plain records, which can't be asked anything. */
async function readUser(given: User): Promise<[identity: string, media: Media]> {
  const { customUserId, userId, userName, audioStatus, videoStatus } = new sdk.ZoomVideoSdkUser(given);
  const [isSpeaking, hasVideo, isMuted] = await Promise.all([
    audioStatus.isTalking(),
    videoStatus.isOn(),
    audioStatus.isMuted(),
  ]);
  return [customUserId, { userId, userName, isSpeaking, hasVideo, hasAudio: !isMuted }];
}

function listen(zoom: Session, ctx: CallLayer): () => void {
  const timers = new Map<string, ReturnType<typeof setTimeout>>();
  let isListening = true;
  const later = (name: string, pause: number, task: () => void) => {
    clearTimeout(timers.get(name));
    timers.set(name, setTimeout(task, pause));
  };

  const refresh = () =>
    attempt(async () => {
      const users = [await zoom.session.getMySelf(), ...(await zoom.session.getRemoteUsers())];
      const found = await Promise.all(users.map(readUser));
      if (!isListening) return;
      ctx.setMedia(Object.fromEntries(found.map(([id, media]) => [id, { ...ctx.value.media[id], ...media }])));
      ctx.updateParticipants(found.map(([id]) => id));
    });

  // All of a person's switches are read, so that one change never hides another that came just before.
  const onChange = ({ changedUsers = [] }: { changedUsers?: User[] }) => {
    for (const user of changedUsers)
      later(`status ${user.customUserId}`, statusPause, async () => {
        const found = await attempt(() => readUser(user));
        if (found && isListening) ctx.updateMedia(...found);
      });
  };

  const handlers = {
    onSessionJoin() {
      ctx.onRoomDidConnect();
      void refresh();
    },
    onSessionLeave: () => ctx.onRoomDidDisconnect(),
    // A join that the service refuses is accepted first, and fails here.
    onError: () => ctx.value.connectionState === 'CONNECTING' && ctx.onRoomDidFailToConnect(),
    onUserJoin: refresh,
    onUserLeave: refresh,
    onCommandReceived: refresh,
    onUserActiveAudioChanged: onChange,
    onUserVideoStatusChanged: onChange,
    onUserAudioStatusChanged: onChange,
    onUserShareStatusChanged({ user, shareAction }: { user: User; shareAction?: { shareStatus: unknown } }) {
      const shares = [sdk.ShareStatus.Start, sdk.ShareStatus.Resume].some((on) => on === shareAction?.shareStatus);
      for (const id of Object.keys(ctx.value.media))
        if (!shares || id === user.customUserId) ctx.updateMedia(id, { sharing: shares });
    },
    onUserVideoNetworkStatusChanged({ user: { customUserId: id }, status }: { user: User; status: string }) {
      later(`quality ${id}`, qualityPause, () => ctx.qualityLevel(id, NetworkValueMapper[status] ?? 0));
    },
  };
  const subscriptions = Object.entries(handlers).map(([event, handler]) =>
    zoom.addListener(sdk.EventType[event as keyof typeof handlers], handler),
  );

  return () => {
    isListening = false;
    for (const subscription of subscriptions) subscription.remove();
    for (const timer of timers.values()) clearTimeout(timer);
    leave(zoom);
  };
}

const quarterTurns: Record<number, number> = { [-90]: 1, 180: 2, 90: 3 };
const upsideDownFrom: Record<number, number> = { 0: 180, 90: -90, [-90]: 90, 180: 90 };

/** The service has to be told how the phone is held. */
function followTurns(zoom: Session): () => void {
  let before = 0;
  const subscription = DeviceEventEmitter.addListener('namedOrientationDidChange', (event) => {
    const { rotationDegrees = 0 } = event as { rotationDegrees?: number };
    const onIPhone = rotationDegrees === 180 ? upsideDownFrom[before] : 0;
    const turn = systemName === 'ios' ? onIPhone : quarterTurns[rotationDegrees];
    before = rotationDegrees;
    void attempt(() => zoom.videoHelper.rotateMyVideo(turn ?? 0));
  });
  return () => subscription.remove();
}

function Video({ media, place, style }: VideoProps) {
  if (!media?.userId) return null;
  const { Resolution720P, ResolutionAuto } = sdk.VideoResolution;
  return (
    <sdk.ZoomView
      userId={media.userId}
      sharing={media.sharing}
      videoAspect={sdk.VideoAspect.Original}
      videoResolution={place === 'single' ? Resolution720P : ResolutionAuto}
      isPiPView={false}
      style={style}
    />
  );
}

export const Zoom: VideoService = { Provider, Adapter, Video };
