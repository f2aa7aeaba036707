import { installFakeClock } from '@test/clock';
import { setPageVisibility } from '@test/setPageVisibility';
import { act, renderHook } from '@testing-library/react';

import type { RoomProps } from '@/platform/call/twilio.types';

import { useRTCActions } from '../layer/contexts';
import { RTCProvider } from '../layer/RTCProvider';
import type { ServiceName } from '../layer/state';

const mockView = {
  connect: jest.fn(),
  disconnect: jest.fn(),
  getStats: jest.fn(),
  publishLocalVideo: jest.fn(),
  setLocalVideoEnabled: jest.fn(),
  setLocalAudioEnabled: jest.fn(),
};
let mockEvents: RoomProps;
jest.mock('@/platform/call/twilio', () => ({
  TwilioVideo(events: RoomProps) {
    mockEvents = events;
    require('react').useImperativeHandle(events.ref, () => mockView);
    return null;
  },
}));

const mockListeners = new Map<string, (event: object) => void>();
const mockMuted = new Set<string>();
const mockZoom = {
  joinSession: jest.fn(),
  leaveSession: jest.fn(),
  audioHelper: { muteAudio: jest.fn() },
  videoHelper: {},
  session: {
    getMySelf: async () => ({ userId: 'me', customUserId: '200' }),
    getRemoteUsers: async () => [{ userId: 'them', customUserId: '100' }],
  },
  addListener(event: string, listener: () => void) {
    mockListeners.set(event, listener);
    return { remove: () => mockListeners.delete(event) };
  },
};
jest.mock('@/platform/call/zoom', () => ({
  loadZoom: () => ({
    ZoomVideoSdkProvider: ({ children }: { children: unknown }) => children,
    useZoom: () => mockZoom,
    EventType: new Proxy({}, { get: (_, name) => name }),
    Errors: { Success: 'success' },
    ShareStatus: { Start: 'start', Resume: 'resume' },
    ZoomVideoSdkUser: jest.fn((user) => ({
      ...user,
      audioStatus: { isTalking: async () => false, isMuted: async () => mockMuted.has(user.userId) },
      videoStatus: { isOn: async () => true },
    })),
  }),
}));

function openLayer() {
  jest.clearAllMocks();
  const clock = installFakeClock();
  const rtcCallbacks = { onConnectSuccess: jest.fn(), onConnectError: jest.fn(), onDisconnect: jest.fn() };
  const layer = renderHook(useRTCActions, { wrapper: RTCProvider }).result.current;
  const connect = async (sdk: ServiceName, channelid = 'one') => {
    const room = { sdk, channelid, token: 'record', accessToken: `for ${channelid}`, userName: 'Liza' };
    act(() => layer.connect({ room, participantInfo: {}, rtcCallbacks }));
    await clock.advance(0);
  };
  return { clock, layer, connect, ...rtcCallbacks };
}

describe('Twilio', () => {
  const participant = { identity: '100', sid: 'doctor' };

  it('knows tracks and speakers, and begins the next call without them', async () => {
    const { clock, layer, connect, onDisconnect } = openLayer();
    const hear = (audioLevel: number) =>
      act(() => mockEvents.onStatsReceived({ peer: { remoteAudioTrackStats: [{ trackSid: 'voice', audioLevel }] } }));
    await connect('twilio');
    act(() => {
      mockEvents.onRoomDidConnect({ participants: [participant] });
      mockEvents.onParticipantAddedVideoTrack({ participant, track: { trackSid: 'face', enabled: true } });
      mockEvents.onParticipantAddedAudioTrack({ participant, track: { trackSid: 'voice', enabled: true } });
    });
    hear(4915);
    expect(layer.value.media[100]).toMatchObject({ videoTrack: { participantSid: 'doctor', videoTrackSid: 'face' } });
    expect(layer.value.media[100]?.isSpeaking).toBeFalsy();
    hear(4916);
    expect(layer.value.media[100]?.isSpeaking).toBe(true);

    // This service never tells that the room has closed.
    await connect('twilio', 'two');
    await clock.advance(1500);
    await clock.advance(1);
    expect([mockView.disconnect, mockView.getStats, onDisconnect].map(({ mock }) => mock.calls.length)).toEqual([
      4, 1, 1,
    ]);
    expect(mockView.connect.mock.calls.flat()).toMatchObject([
      { roomName: 'one', accessToken: 'for one' },
      { roomName: 'two', accessToken: 'for two' },
    ]);
    expect(layer.value.media).toEqual({});
  });

  it('shows the doctor a patient who looked into another app while it connected', async () => {
    const { connect } = openLayer();
    await connect('twilio');
    await setPageVisibility('hidden');
    await setPageVisibility('visible');
    act(() => mockEvents.onRoomDidConnect({}));
    expect(mockView.publishLocalVideo).toHaveBeenCalledTimes(1);
  });

  it('frees a button whose switch never answers', async () => {
    const { clock, layer, connect } = openLayer();
    await connect('twilio');
    mockView.setLocalAudioEnabled.mockReturnValueOnce(new Promise(() => {}));
    const done = jest.fn();
    void layer.toggleAudio().then(done);
    await clock.advance(5000);
    expect([done.mock.calls.length, layer.value.isAudioEnabled]).toEqual([1, true]);
  });
});

describe('Zoom', () => {
  const raise = (event: string, facts = {}) => act(async () => mockListeners.get(event)?.(facts));
  const user = { userId: 'them', customUserId: '100' };

  it('follows its users, switches only on success, and leaves the session', async () => {
    const { clock, layer, connect, onDisconnect } = openLayer();
    await connect('zoom');
    expect(mockZoom.joinSession.mock.calls).toMatchObject([
      [{ sessionName: 'one', token: 'for one', userName: 'Liza' }],
    ]);
    await raise('onSessionJoin');
    mockMuted.add('them');
    await raise('onUserAudioStatusChanged', { changedUsers: [user] });
    await raise('onUserVideoStatusChanged', { changedUsers: [user] });
    await raise('onUserShareStatusChanged', { user, shareAction: { shareStatus: 'start' } });
    await raise('onUserVideoNetworkStatusChanged', { user, status: 'ZoomVideoSDKNetwork_Bad' });
    await clock.advance(300);
    expect(layer.value).toMatchObject({
      connectionState: 'CONNECTED',
      media: { 100: { userId: 'them', hasVideo: true, hasAudio: false, sharing: true } },
      networkQuality: { 100: 1, 200: 5 },
    });

    for (const [answer, isOn] of [
      ['failure', true],
      ['success', false],
    ]) {
      mockZoom.audioHelper.muteAudio.mockResolvedValueOnce(answer);
      void layer.toggleAudio();
      await clock.advance(700);
      expect(layer.value.isAudioEnabled).toBe(isOn);
    }
    expect(mockZoom.audioHelper.muteAudio).toHaveBeenCalledWith('me');

    await raise('onSessionLeave');
    expect([onDisconnect.mock.calls, mockZoom.leaveSession.mock.calls]).toEqual([[[undefined]], [[false]]]);
    await raise('onUserVideoNetworkStatusChanged', { user, status: 'ZoomVideoSDKNetwork_Bad' });
    await clock.advance(300);
    expect(layer.value.networkQuality).toEqual({});
  });

  it('tells of a join that fails at once or later', async () => {
    const { layer, connect, onConnectError } = openLayer();
    mockZoom.joinSession.mockRejectedValueOnce(new Error());
    await connect('zoom');
    await connect('zoom');
    await raise('onError');
    expect([onConnectError.mock.calls.length, layer.value.connectionState]).toEqual([2, 'DISCONNECTED']);
  });

  it('leaves a session that lets the patient in after the call was given up', async () => {
    const { clock, layer, connect } = openLayer();
    await connect('zoom');
    act(() => layer.disconnect());
    await clock.advance(1500);
    mockZoom.leaveSession.mockClear();
    await raise('onSessionJoin');
    expect(mockZoom.leaveSession).toHaveBeenCalledTimes(1);
  });
});
