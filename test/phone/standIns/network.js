// The native half of the network: React Native's own XMLHttpRequest and WebSocket stand on it.
const { DeviceEventEmitter, NativeModules } = require('react-native');

const running = new Set();

NativeModules.Networking.abortRequest = (id) => running.delete(id);
NativeModules.Networking.sendRequest = async (method, url, id, headers, { string: body }) => {
  const tell = (event, ...facts) => running.has(id) && DeviceEventEmitter.emit(event, [id, ...facts]);
  running.add(id);
  try {
    const reply = await hostFetch(url, { method, headers, body });
    tell('didReceiveNetworkResponse', reply.status, Object.fromEntries(reply.headers), reply.url);
    tell('didReceiveNetworkData', await reply.text());
    tell('didCompleteNetworkResponse', '');
  } catch {
    tell('didCompleteNetworkResponse', 'no connection');
  }
  running.delete(id);
};

const HostSocket = WebSocket;
const sockets = new Map();

Object.assign(NativeModules.WebSocketModule, {
  connect(url, _protocols, _options, id) {
    const socket = new HostSocket(url);
    const tell = (event, facts) => DeviceEventEmitter.emit(event, { id, ...facts });
    socket.onopen = () => tell('websocketOpen', { protocol: '' });
    socket.onmessage = ({ data }) => tell('websocketMessage', { type: 'text', data });
    socket.onclose = ({ code, reason }) => tell('websocketClosed', { code, reason });
    socket.onerror = () => {
      socket.onclose = null;
      tell('websocketFailed', { message: 'no connection' });
    };
    sockets.set(id, socket);
  },
  send: (text, id) => sockets.get(id).send(text),
  close: (code, reason, id) => sockets.get(id).close(code, reason),
});

globalThis.WebSocket = require('react-native/Libraries/WebSocket/WebSocket').default;
globalThis.self = globalThis;
navigator.product = 'ReactNative';
globalThis.XMLHttpRequest = require('react-native/Libraries/Network/XMLHttpRequest').default;
globalThis.FormData = require('react-native/Libraries/Network/FormData').default;

/** Whether a request waits for its answer. */
globalThis.isNetworkBusy = () => running.size > 0;
