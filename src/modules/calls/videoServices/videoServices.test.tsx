/*
 * Plays the part of the Twilio and Zoom SDKs, so that whole calls run through `RTCProvider`
 * without a network. Each test starts with `renderVideoCall`, connects, and then usually fires
 * service events: Twilio's through the props in `mockTwilioEvents`, Zoom's through the functions
 * in `mockZoomListeners`. The results are read from `videoCall.value`, the callbacks and the calls
 * that the mocks recorded. Time moves through the fake clock, so debounced updates and timeouts
 * need an explicit `clock.advance`.
 */
import { installFakeClock } from '@test/clock';
import { setPageVisibility } from '@test/setPageVisibility';
import { act, renderHook } from '@testing-library/react';

import type { RoomProps } from '@/platform/call/twilio.types';

import { useRTCActions } from '../videoCall/contexts';
import { RTCProvider } from '../videoCall/RTCProvider';
import type { ServiceName } from '../videoCall/state';

const mockTwilioRoom = {
  connect: jest.fn(),
  disconnect: jest.fn(),
  getStats: jest.fn(),
  publishLocalVideo: jest.fn(),
  setLocalVideoEnabled: jest.fn(),
  setLocalAudioEnabled: jest.fn(),
};
let mockTwilioEvents: RoomProps;
// Jest moves this above the imports, so the factory can't use an imported React and calls
// `require` itself.
jest.mock('@/platform/call/twilio', () => ({
  TwilioVideo(events: RoomProps) {
    mockTwilioEvents = events;
    require('react').useImperativeHandle(events.ref, () => mockTwilioRoom);
    return null;
  },
}));

/**
 * Keeps one listener per event name. `remove` deletes by name, so an old subscription has to be
 * removed before its successor is added.
 */
const mockZoomListeners = new Map<string, (event: object) => void>();
/**
 * Contains Zoom's `userId`, not `customUserId`. `jest.clearAllMocks` doesn't empty it, so an added
 * user stays muted in later tests.
 */
const mockMutedUserIds = new Set<string>();
const mockZoom = {
  joinSession: jest.fn(),
  leaveSession: jest.fn(),
  audioHelper: { muteAudio: jest.fn() },
  videoHelper: {},
  session: {
    // '200' has to equal `patientID`, because the Zoom adapter looks up `media[patientID]` to find
    // 'zoomPatient' when it mutes the microphone.
    getMySelf: async () => ({ userId: 'zoomPatient', customUserId: '200' }),
    getRemoteUsers: async () => [{ userId: 'zoomDoctor', customUserId: '100' }],
  },
  addListener(eventName: string, listener: () => void) {
    mockZoomListeners.set(eventName, listener);
    return { remove: () => mockZoomListeners.delete(eventName) };
  },
};
// `EventType` returns each property's own name, so `onSessionJoin` is both the SDK's event and the
// key in `mockZoomListeners`.
jest.mock('@/platform/call/zoom', () => ({
  loadZoom: () => ({
    ZoomVideoSdkProvider: ({ children }: { children: unknown }) => children,
    useZoom: () => mockZoom,
    EventType: new Proxy({}, { get: (_, name) => name }),
    Errors: { Success: 'success' },
    ShareStatus: { Start: 'start', Resume: 'resume' },
    ZoomVideoSdkUser: jest.fn((user) => ({
      ...user,
      audioStatus: { isTalking: async () => false, isMuted: async () => mockMutedUserIds.has(user.userId) },
      videoStatus: { isOn: async () => true },
    })),
  }),
}));

function renderVideoCall() {
  jest.clearAllMocks();
  const clock = installFakeClock();
  const rtcCallbacks = { onConnectSuccess: jest.fn(), onConnectError: jest.fn(), onDisconnect: jest.fn() };
  const videoCall = renderHook(useRTCActions, { wrapper: RTCProvider }).result.current;
  const connect = async (serviceName: ServiceName, channelid = 'one') => {
    const room = { serviceName, channelid, token: 'record', accessToken: `token of ${channelid}`, userName: 'Liza' };
    act(() => videoCall.connect({ room, participantInfo: {}, rtcCallbacks }));
    await clock.advance(0);
  };
  return { clock, videoCall, connect, ...rtcCallbacks };
}

describe('Twilio', () => {
  const participant = { identity: '100', sid: 'doctor' };

  it('reports tracks and speakers, and starts the next call without them', async () => {
    const { clock, videoCall, connect, onDisconnect } = renderVideoCall();
    const reportAudioLevel = (audioLevel: number) => {
      const statsReport = { peer: { remoteAudioTrackStats: [{ trackSid: 'audioTrack', audioLevel }] } };
      act(() => mockTwilioEvents.onStatsReceived(statsReport));
    };
    await connect('twilio');
    act(() => {
      mockTwilioEvents.onRoomDidConnect({ participants: [participant] });
      mockTwilioEvents.onParticipantAddedVideoTrack({ participant, track: { trackSid: 'videoTrack', enabled: true } });
      mockTwilioEvents.onParticipantAddedAudioTrack({ participant, track: { trackSid: 'audioTrack', enabled: true } });
    });
    // 4915 and 4916 are neighbours, so these checks fix the exact level from which a participant
    // counts as speaking.
    reportAudioLevel(4915);
    expect(videoCall.value.media[100]).toMatchObject({
      videoTrack: { participantSid: 'doctor', videoTrackSid: 'videoTrack' },
    });
    expect(videoCall.value.media[100]?.isSpeaking).toBeFalsy();
    reportAudioLevel(4916);
    expect(videoCall.value.media[100]?.isSpeaking).toBe(true);

    // The mock never reports that it has disconnected, so the next call starts after three attempts.
    await connect('twilio', 'two');
    await clock.advance(1500);
    await clock.advance(1);
    expect(mockTwilioRoom.disconnect).toHaveBeenCalledTimes(4);
    expect(mockTwilioRoom.getStats).toHaveBeenCalledTimes(1);
    expect(onDisconnect).toHaveBeenCalledTimes(1);
    // `flat` unpacks the argument list of each call. `toMatchObject` also compares the length of
    // arrays, so a third `connect` would fail here.
    expect(mockTwilioRoom.connect.mock.calls.flat()).toMatchObject([
      { roomName: 'one', accessToken: 'token of one' },
      { roomName: 'two', accessToken: 'token of two' },
    ]);
    expect(videoCall.value.media).toEqual({});
  });

  it('sends the patient’s video again if the app was in the background while the call connected', async () => {
    const { connect } = renderVideoCall();
    await connect('twilio');
    await setPageVisibility('hidden');
    await setPageVisibility('visible');
    act(() => mockTwilioEvents.onRoomDidConnect({}));
    expect(mockTwilioRoom.publishLocalVideo).toHaveBeenCalledTimes(1);
  });

  it('enables the microphone button again if the service does not respond', async () => {
    const { clock, videoCall, connect } = renderVideoCall();
    await connect('twilio');
    // This promise never settles, so only a timeout can end `toggleAudio`. Awaiting it here would
    // hang, because the clock advances below.
    mockTwilioRoom.setLocalAudioEnabled.mockReturnValueOnce(new Promise(() => {}));
    const enableButton = jest.fn();
    void videoCall.toggleAudio().then(enableButton);
    await clock.advance(5000);
    expect(enableButton).toHaveBeenCalledTimes(1);
    expect(videoCall.value.isAudioEnabled).toBe(true);
  });
});

describe('Zoom', () => {
  // The async `act` lets promises started by the handler settle. An event without a listener is
  // ignored silently, so a misspelled name doesn't fail by itself.
  const sendEvent = (eventName: string, payload = {}) => act(async () => mockZoomListeners.get(eventName)?.(payload));
  const doctor = { userId: 'zoomDoctor', customUserId: '100' };

  it('reports changes of participants, mutes the microphone only on success, and leaves the session', async () => {
    const { clock, videoCall, connect, onDisconnect } = renderVideoCall();
    await connect('zoom');
    expect(mockZoom.joinSession.mock.calls).toMatchObject([
      [{ sessionName: 'one', token: 'token of one', userName: 'Liza' }],
    ]);
    await sendEvent('onSessionJoin');
    // Added after the join, so `hasAudio` can become false only through the debounced event.
    mockMutedUserIds.add('zoomDoctor');
    await sendEvent('onUserAudioStatusChanged', { changedUsers: [doctor] });
    // Restarts the timer of the previous event, since both use the key `status 100`. The one fetch
    // then reads audio and video.
    await sendEvent('onUserVideoStatusChanged', { changedUsers: [doctor] });
    await sendEvent('onUserShareStatusChanged', { user: doctor, shareAction: { shareStatus: 'start' } });
    await sendEvent('onUserVideoNetworkStatusChanged', { user: doctor, status: 'ZoomVideoSDKNetwork_Bad' });
    await clock.advance(300);
    expect(videoCall.value).toMatchObject({
      connectionState: 'CONNECTED',
      media: { 100: { userId: 'zoomDoctor', hasVideo: true, hasAudio: false, sharing: true } },
      networkQuality: { 100: 1, 200: 5 },
    });

    // Failure has to come first: it leaves the microphone on, so the second toggle mutes again.
    // After a success, the toggle would need `unmuteAudio`, which `mockZoom` lacks.
    for (const { result, isAudioEnabled } of [
      { result: 'failure', isAudioEnabled: true },
      { result: 'success', isAudioEnabled: false },
    ]) {
      mockZoom.audioHelper.muteAudio.mockResolvedValueOnce(result);
      void videoCall.toggleAudio();
      await clock.advance(700);
      expect(videoCall.value.isAudioEnabled).toBe(isAudioEnabled);
    }
    expect(mockZoom.audioHelper.muteAudio).toHaveBeenCalledWith('zoomPatient');

    await sendEvent('onSessionLeave');
    expect(onDisconnect.mock.calls).toEqual([[undefined]]);
    expect(mockZoom.leaveSession.mock.calls).toEqual([[false]]);
    await sendEvent('onUserVideoNetworkStatusChanged', { user: doctor, status: 'ZoomVideoSDKNetwork_Bad' });
    // Longer than the 150 ms quality delay, so a level that was still accepted would show up.
    await clock.advance(300);
    expect(videoCall.value.networkQuality).toEqual({});
  });

  it('reports an error if the join fails immediately or later', async () => {
    const { videoCall, connect, onConnectError } = renderVideoCall();
    // The first attempt fails in `joinSession` itself. The second one joins without an exception
    // and fails through `onError`, which counts because the state is still CONNECTING.
    mockZoom.joinSession.mockRejectedValueOnce(new Error());
    await connect('zoom');
    await connect('zoom');
    await sendEvent('onError');
    expect(onConnectError).toHaveBeenCalledTimes(2);
    expect(videoCall.value.connectionState).toBe('DISCONNECTED');
  });

  it('leaves a session that is joined after the patient has ended the call', async () => {
    const { clock, videoCall, connect } = renderVideoCall();
    await connect('zoom');
    act(() => videoCall.disconnect());
    await clock.advance(1500);
    // Drops the calls made while the patient hung up, so the count below covers only the late
    // join.
    mockZoom.leaveSession.mockClear();
    await sendEvent('onSessionJoin');
    expect(mockZoom.leaveSession).toHaveBeenCalledTimes(1);
  });
});
