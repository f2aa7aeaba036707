// The native half of the network: React Native's own XMLHttpRequest stands on it.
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

globalThis.XMLHttpRequest = require('react-native/Libraries/Network/XMLHttpRequest').default;
globalThis.FormData = require('react-native/Libraries/Network/FormData').default;

/** Whether a request waits for its answer. */
globalThis.isNetworkBusy = () => running.size > 0;
