import { Fragment, useImperativeHandle, useLayoutEffect, useRef } from 'react';

import { useOnForeground } from '@/core/hooks/appState';
import { useTimer } from '@/core/hooks/useTimer';
import { TwilioVideo, TwilioVideoLocalView, TwilioVideoParticipantView } from '@/platform/call/twilio';
import type { RoomHandle, StatsReport, TrackEvent } from '@/platform/call/twilio.types';

import { patientID } from '../constants';
import type { Adapter as Handle } from '../layer/CallLayer';
import type { AdapterProps, VideoProps, VideoService } from './services';

const speakingLevel = 4915;
const statsPause = 600;

function Adapter({ ctx, ref }: AdapterProps) {
  const view = useRef<RoomHandle>(null);
  const stats = useTimer();

  useImperativeHandle(ref, (): Handle => {
    const note = (field: 'hasVideo' | 'hasAudio', answer?: boolean) => {
      if (typeof answer === 'boolean') ctx.updateMedia(patientID, { [field]: answer });
      return answer;
    };
    return {
      connect: ({ channelid, accessToken }) =>
        view.current?.connect({ roomName: channelid, accessToken, enableNetworkQualityReporting: true }),
      disconnect: () => view.current?.disconnect(),
      setLocalVideoEnabled: async (on) => note('hasVideo', await view.current?.setLocalVideoEnabled(on)),
      setLocalAudioEnabled: async (on) => note('hasAudio', await view.current?.setLocalAudioEnabled(on)),
      setSpeaker: (on) => view.current?.toggleSoundSetup?.(on),
      flipCamera: () => view.current?.flipCamera(),
    };
  }, [ctx]);

  // However the call ends: without it the view forgets its room, and camera and microphone stay on in there.
  useLayoutEffect(() => () => view.current?.disconnect(), []);

  const isConnected = () => ctx.value.connectionState === 'CONNECTED';

  // A phone takes the camera away while the app is out of sight, and then gives it back only to a room that was entered.
  const hasLostPicture = useRef(false);
  useOnForeground(() => {
    hasLostPicture.current = !isConnected();
  });

  const noteSpeakers = (report?: StatsReport) => {
    if (!report || !isConnected()) return;
    const loud = Object.values(report)
      .flatMap((member) => [...(member?.localAudioTrackStats ?? []), ...(member?.remoteAudioTrackStats ?? [])])
      .filter(({ audioLevel }) => audioLevel > speakingLevel);
    for (const [identity, { audioTrackSid, isSpeaking: was = false }] of Object.entries(ctx.value.media)) {
      const isSpeaking = loud.some(({ trackSid }) => trackSid === audioTrackSid);
      if (isSpeaking !== was) ctx.updateMedia(identity, { isSpeaking });
    }
    stats.start(statsPause, () => isConnected() && view.current?.getStats());
  };

  // A track may be switched off already when it is added.
  const videoOn = ({ participant: { identity, sid }, track }: TrackEvent, hasVideo = true) =>
    ctx.updateMedia(identity, { hasVideo, videoTrack: { participantSid: sid, videoTrackSid: track.trackSid } });
  const audioOn = ({ participant, track }: TrackEvent, hasAudio = true) =>
    ctx.updateMedia(participant.identity, { hasAudio, audioTrackSid: track.trackSid });
  const videoOff = ({ participant }: TrackEvent) => ctx.updateMedia(participant.identity, { hasVideo: false });
  const audioOff = ({ participant }: TrackEvent) =>
    ctx.updateMedia(participant.identity, { hasAudio: false, audioTrackSid: undefined });

  return (
    <TwilioVideo
      ref={view}
      onRoomDidConnect={({ participants = [] }) => {
        ctx.updateMedia(patientID, { hasVideo: true, hasAudio: true });
        ctx.onRoomDidConnect();
        if (hasLostPicture.current) view.current?.publishLocalVideo?.();
        ctx.updateParticipants(participants.map(({ identity }) => String(identity)));
        view.current?.getStats();
      }}
      onRoomDidFailToConnect={(event) => ctx.onRoomDidFailToConnect(event?.error)}
      onRoomDidDisconnect={(event) => ctx.onRoomDidDisconnect(event?.error)}
      onRoomParticipantDidConnect={({ participant }) => ctx.participantConnected(participant.identity)}
      onRoomParticipantDidDisconnect={({ participant: { identity } }) => {
        const { [identity]: _, ...others } = ctx.value.media;
        ctx.setMedia(others);
        ctx.participantDisconnected(identity);
      }}
      onParticipantAddedVideoTrack={(event) => videoOn(event, event.track.enabled !== false)}
      onParticipantEnabledVideoTrack={(event) => videoOn(event)}
      onParticipantRemovedVideoTrack={videoOff}
      onParticipantDisabledVideoTrack={videoOff}
      onParticipantAddedAudioTrack={(event) => audioOn(event, event.track.enabled !== false)}
      onParticipantEnabledAudioTrack={(event) => audioOn(event)}
      onParticipantRemovedAudioTrack={audioOff}
      onParticipantDisabledAudioTrack={audioOff}
      onNetworkQualityLevelsChanged={({ participant, quality }) => ctx.qualityLevel(participant.identity, quality)}
      onStatsReceived={noteSpeakers}
    />
  );
}

function Video({ identity, media, place, style }: VideoProps) {
  if (place === 'thumbnail') return <TwilioVideoLocalView enabled applyZOrder style={style} />;
  if (identity === patientID) return <TwilioVideoLocalView enabled scaleType="fit" style={style} />;
  if (!media?.videoTrack) return null;
  return <TwilioVideoParticipantView trackIdentifier={media.videoTrack} scaleType="fit" style={style} />;
}

export const Twilio: VideoService = { Provider: Fragment, Adapter, Video };
