// Replaces the native code of React Native's XMLHttpRequest and WebSocket, and sends the requests with Node.
const { DeviceEventEmitter, NativeModules } = require('react-native');

const requestsInFlight = new Set();

NativeModules.Networking.abortRequest = (id) => requestsInFlight.delete(id);
NativeModules.Networking.sendRequest = async (method, url, id, headers, { string: body }) => {
  const emitEvent = (event, ...values) => {
    if (requestsInFlight.has(id)) DeviceEventEmitter.emit(event, [id, ...values]);
  };
  requestsInFlight.add(id);
  try {
    const response = await nodeFetch(url, { method, headers, body });
    emitEvent('didReceiveNetworkResponse', response.status, Object.fromEntries(response.headers), response.url);
    emitEvent('didReceiveNetworkData', await response.text());
    emitEvent('didCompleteNetworkResponse', '');
  } catch {
    emitEvent('didCompleteNetworkResponse', 'no connection');
  }
  requestsInFlight.delete(id);
};

const NodeWebSocket = WebSocket;
const sockets = new Map();

Object.assign(NativeModules.WebSocketModule, {
  connect(url, _protocols, _options, id) {
    const socket = new NodeWebSocket(url);
    const emitEvent = (event, values) => DeviceEventEmitter.emit(event, { id, ...values });
    socket.onopen = () => emitEvent('websocketOpen', { protocol: '' });
    socket.onmessage = ({ data }) => emitEvent('websocketMessage', { type: 'text', data });
    socket.onclose = ({ code, reason }) => emitEvent('websocketClosed', { code, reason });
    socket.onerror = () => {
      socket.onclose = null;
      emitEvent('websocketFailed', { message: 'no connection' });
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

/** Whether a request is in flight. */
globalThis.isNetworkBusy = () => requestsInFlight.size > 0;
