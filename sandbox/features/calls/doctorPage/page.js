import { createSimulatedCamera } from './simulatedCamera.js';
import { io } from './socket.js';

const recordToken = new URLSearchParams(location.search).get('token');
const getElement = (id) => document.getElementById(id);

const statusTexts = {
  ringing: 'It rings.',
  declined: 'The patient has declined.',
  answered: 'The patient has answered.',
  left: 'The patient has left.',
};

let camera;
let socket;
let peerConnection;
let currentOfferID;
/**
 * Whether this page should be in the video room. True from the start of a call until the consultation ends, or until
 * another page joins as the doctor.
 */
let shouldBeInRoom = false;

async function sendRequest(method, path = '', body = {}) {
  const url = `/control/sessions/${encodeURIComponent(recordToken)}${path}`;
  const response = await fetch(url, { method, body: method === 'POST' ? JSON.stringify(body) : undefined });
  const responseBody = await response.json();
  if (!response.ok) throw new Error(responseBody.message);
  return responseBody;
}

const showError = (error) => {
  getElement('state').textContent = error.message;
};

/** If there is no camera, or the browser has no permission to use it, returns a simulated camera. */
const openCamera = () =>
  navigator.mediaDevices.getUserMedia({ video: true, audio: true }).then(
    (stream) => ({ stream }),
    async () => {
      const { portrait } = await sendRequest('GET', '/portrait');
      return createSimulatedCamera(portrait);
    },
  );

async function startCall() {
  await sendRequest('POST');
  shouldBeInRoom = true;
  await joinRoom();
}

/** If this fails or the connection drops later, `refresh` joins again. */
async function joinRoom() {
  if (socket || !shouldBeInRoom) return;
  socket = io({ path: '/video', transports: ['websocket'], reconnection: false, autoConnect: false });
  try {
    camera = await openCamera();
    const { rtcToken } = await sendRequest('POST', '/video');
    socket.auth = { token: rtcToken };
  } catch (error) {
    leaveRoom();
    throw error;
  }
  getElement('own').srcObject = camera.stream;
  socket.on('member', () => {
    if (!peerConnection) connectToPatient().catch(showError);
  });
  socket.on('signal', ({ id, answer, candidate }) => {
    // If the patient leaves and comes back quickly, answers to an earlier offer can still arrive.
    if (id !== currentOfferID) return;
    const update = answer ? peerConnection?.setRemoteDescription(answer) : peerConnection?.addIceCandidate(candidate);
    update?.catch(showError);
  });
  socket.on('left', disconnectFromPatient);
  socket.on('ended', () => {
    shouldBeInRoom = false;
  });
  socket.on('connect_error', leaveRoom);
  socket.on('disconnect', leaveRoom);
  socket.connect();
}

async function connectToPatient() {
  const offerID = Math.random();
  const newConnection = new RTCPeerConnection({ iceServers: [], bundlePolicy: 'max-bundle' });
  peerConnection = newConnection;
  currentOfferID = offerID;
  newConnection.onicecandidate = ({ candidate }) => {
    if (candidate) socket.emit('signal', { id: offerID, candidate });
  };
  newConnection.ontrack = ({ streams: [patientStream] }) => {
    getElement('patient').srcObject = patientStream;
  };
  for (const track of camera.stream.getTracks()) newConnection.addTrack(track, camera.stream);
  // Send the offer before `setLocalDescription` adds IP addresses to it. Addresses must be sent as ICE candidates,
  // because the server only restricts those to this machine.
  const offer = await newConnection.createOffer();
  // The patient may have left in the meantime.
  if (newConnection !== peerConnection) return;
  socket.emit('signal', { id: offerID, offer });
  await newConnection.setLocalDescription(offer);
}

function disconnectFromPatient() {
  peerConnection?.close();
  peerConnection = undefined;
  getElement('patient').srcObject = null;
}

function leaveRoom() {
  disconnectFromPatient();
  for (const track of camera?.stream.getTracks() ?? []) track.stop();
  // Only the simulated camera has a `stop` function.
  camera?.stop?.();
  camera = undefined;
  socket = undefined;
  getElement('own').srcObject = null;
  for (const trackKind of ['audio', 'video']) getElement(trackKind).ariaPressed = 'false';
}

/** Mutes or unmutes the microphone ("audio") or the camera ("video"). */
function toggleTrack(trackKind) {
  const tracks = camera.stream.getTracks();
  const toggledTrack = tracks.find(({ kind }) => kind === trackKind);
  toggledTrack.enabled = !toggledTrack.enabled;
  getElement(trackKind).ariaPressed = String(!toggledTrack.enabled);
  const enabledByKind = Object.fromEntries(tracks.map(({ kind, enabled }) => [kind, enabled]));
  socket.emit('media', enabledByKind);
}

function createMessageElement({ username, text, url }) {
  const content = url ? Object.assign(document.createElement('a'), { href: url, target: '_blank', text }) : text;
  const messageElement = document.createElement('li');
  messageElement.append(`${username}: `, content);
  return messageElement;
}

async function refresh() {
  const { names, patient: patientStatus, messages } = await sendRequest('GET');
  getElement('title').textContent = `Dr. ${names.doctor} with ${names.patient}`;
  getElement('state').textContent = statusTexts[patientStatus] ?? 'There is no running consultation.';
  for (const id of ['end', 'send']) getElement(id).disabled = !patientStatus;
  for (const id of ['audio', 'video']) getElement(id).disabled = !camera;
  const messageList = getElement('messages');
  if (messageList.children.length !== messages.length)
    messageList.replaceChildren(...messages.map(createMessageElement));
  if (patientStatus) await joinRoom();
}

getElement('ring').onclick = () => startCall().catch(showError);
getElement('end').onclick = () => sendRequest('DELETE').catch(showError);
for (const trackKind of ['audio', 'video']) getElement(trackKind).onclick = () => toggleTrack(trackKind);
getElement('form').onsubmit = (event) => {
  event.preventDefault();
  sendRequest('POST', '/messages', { text: getElement('text').value }).then(
    () => getElement('form').reset(),
    showError,
  );
};
setInterval(() => refresh().catch(showError), 500);
