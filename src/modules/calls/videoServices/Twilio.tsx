import { Fragment, useImperativeHandle, useLayoutEffect, useRef } from 'react';

import { useOnForeground } from '@/core/hooks/appState';
import { useTimer } from '@/core/hooks/useTimer';
import { TwilioVideo, TwilioVideoLocalView, TwilioVideoParticipantView } from '@/platform/call/twilio';
import type { RoomHandle, StatsReport, TrackEvent } from '@/platform/call/twilio.types';

import { patientID } from '../constants';
import type { MediaState } from '../videoCall/state';
import type { VideoServiceAdapter } from '../videoCall/VideoCall';
import type { AdapterProps, VideoProps, VideoService } from './videoServices';

/** A participant is speaking if the audio level is higher than this. The highest level is 32767. */
const minSpeakingLevel = 4915;
const statsIntervalMs = 600;

function Adapter({ videoCall, ref }: AdapterProps) {
  const roomRef = useRef<RoomHandle>(null);
  const statsTimer = useTimer();

  useImperativeHandle(ref, (): VideoServiceAdapter => {
    const updatePatientMedia = (changes: MediaState) => videoCall.updateMedia(patientID, changes);
    return {
      connect({ channelid, accessToken }) {
        roomRef.current?.connect({ roomName: channelid, accessToken, enableNetworkQualityReporting: true });
      },
      disconnect: () => roomRef.current?.disconnect(),
      async setLocalVideoEnabled(isEnabled) {
        const hasVideo = await roomRef.current?.setLocalVideoEnabled(isEnabled);
        if (typeof hasVideo === 'boolean') updatePatientMedia({ hasVideo });
        return hasVideo;
      },
      async setLocalAudioEnabled(isEnabled) {
        const hasAudio = await roomRef.current?.setLocalAudioEnabled(isEnabled);
        if (typeof hasAudio === 'boolean') updatePatientMedia({ hasAudio });
        return hasAudio;
      },
      setSpeaker: (isOn) => roomRef.current?.toggleSoundSetup?.(isOn),
      flipCamera: () => roomRef.current?.flipCamera(),
    };
  }, [videoCall]);

  // Without `disconnect`, camera and microphone would stay on after the component has unmounted.
  useLayoutEffect(() => () => roomRef.current?.disconnect(), []);

  const isConnected = () => videoCall.value.connectionState === 'CONNECTED';

  // Phones stop the camera when the patient leaves the app. If the patient returns before the call has connected, the
  // app has to send the video again after the connection.
  const shouldSendVideoAgainRef = useRef(false);
  useOnForeground(() => {
    shouldSendVideoAgainRef.current = !isConnected();
  });

  const updateSpeakers = (statsReport?: StatsReport) => {
    if (!statsReport || !isConnected()) return;
    const audioTracks = Object.values(statsReport).flatMap((stats) => [
      ...(stats?.localAudioTrackStats ?? []),
      ...(stats?.remoteAudioTrackStats ?? []),
    ]);
    const speakingTracks = audioTracks.filter(({ audioLevel }) => audioLevel > minSpeakingLevel);
    for (const [userId, { audioTrackSid, isSpeaking: wasSpeaking = false }] of Object.entries(videoCall.value.media)) {
      const isSpeaking = speakingTracks.some(({ trackSid }) => trackSid === audioTrackSid);
      if (isSpeaking !== wasSpeaking) videoCall.updateMedia(userId, { isSpeaking });
    }
    statsTimer.start(statsIntervalMs, () => {
      if (isConnected()) roomRef.current?.getStats();
    });
  };

  const handleVideoTrack = ({ participant, track }: TrackEvent, hasVideo: boolean) => {
    const videoTrack = { participantSid: participant.sid, videoTrackSid: track.trackSid };
    videoCall.updateMedia(participant.identity, { hasVideo, videoTrack });
  };
  const handleAudioTrack = ({ participant, track }: TrackEvent, hasAudio: boolean) =>
    videoCall.updateMedia(participant.identity, { hasAudio, audioTrackSid: track.trackSid });
  const handleVideoEnd = ({ participant }: TrackEvent) =>
    videoCall.updateMedia(participant.identity, { hasVideo: false });
  const handleAudioEnd = ({ participant }: TrackEvent) =>
    videoCall.updateMedia(participant.identity, { hasAudio: false, audioTrackSid: undefined });
  /** A new track can be disabled, because participants can join with camera or microphone turned off. */
  const isTrackEnabled = ({ track }: TrackEvent) => track.enabled !== false;

  return (
    <TwilioVideo
      ref={roomRef}
      onRoomDidConnect={({ participants = [] }) => {
        videoCall.updateMedia(patientID, { hasVideo: true, hasAudio: true });
        videoCall.onRoomDidConnect();
        if (shouldSendVideoAgainRef.current) roomRef.current?.publishLocalVideo?.();
        videoCall.updateParticipants(participants.map(({ identity }) => String(identity)));
        roomRef.current?.getStats();
      }}
      onRoomDidFailToConnect={(event) => videoCall.onRoomDidFailToConnect(event?.error)}
      onRoomDidDisconnect={(event) => videoCall.onRoomDidDisconnect(event?.error)}
      onRoomParticipantDidConnect={({ participant }) => videoCall.participantConnected(participant.identity)}
      onRoomParticipantDidDisconnect={({ participant: { identity } }) => {
        const { [identity]: _, ...remainingMedia } = videoCall.value.media;
        videoCall.setMedia(remainingMedia);
        videoCall.participantDisconnected(identity);
      }}
      onParticipantAddedVideoTrack={(event) => handleVideoTrack(event, isTrackEnabled(event))}
      onParticipantEnabledVideoTrack={(event) => handleVideoTrack(event, true)}
      onParticipantRemovedVideoTrack={handleVideoEnd}
      onParticipantDisabledVideoTrack={handleVideoEnd}
      onParticipantAddedAudioTrack={(event) => handleAudioTrack(event, isTrackEnabled(event))}
      onParticipantEnabledAudioTrack={(event) => handleAudioTrack(event, true)}
      onParticipantRemovedAudioTrack={handleAudioEnd}
      onParticipantDisabledAudioTrack={handleAudioEnd}
      onNetworkQualityLevelsChanged={({ participant, quality }) =>
        videoCall.qualityLevel(participant.identity, quality)
      }
      onStatsReceived={updateSpeakers}
    />
  );
}

function Video({ identity, media, layout, style }: VideoProps) {
  if (layout === 'thumbnail') return <TwilioVideoLocalView enabled applyZOrder style={style} />;
  if (identity === patientID) return <TwilioVideoLocalView enabled scaleType="fit" style={style} />;
  if (!media?.videoTrack) return null;
  return <TwilioVideoParticipantView trackIdentifier={media.videoTrack} scaleType="fit" style={style} />;
}

export const Twilio: VideoService = { Provider: Fragment, Adapter, Video };
