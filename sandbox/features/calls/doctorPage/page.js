import { drawnCamera } from './drawnCamera.js';
import { io } from './socket.js';

const token = new URLSearchParams(location.search).get('token');
const element = (id) => document.getElementById(id);

const answers = {
  ringing: 'It rings.',
  declined: 'The patient has declined.',
  answered: 'The patient has answered.',
  left: 'The patient has left.',
};

let camera;
let socket;
let peer;
let offerID;
/** From a ring until the consultation ends, or another page takes the doctor's place. */
let isExpected = false;

async function ask(method, path = '', body = {}) {
  const address = `/control/sessions/${encodeURIComponent(token)}${path}`;
  const reply = await fetch(address, { method, body: method === 'POST' ? JSON.stringify(body) : undefined });
  const answer = await reply.json();
  if (!reply.ok) throw new Error(answer.message);
  return answer;
}

const complain = (failure) => {
  element('state').textContent = failure.message;
};

const openCamera = () =>
  navigator.mediaDevices.getUserMedia({ video: true, audio: true }).then(
    (stream) => ({ stream }),
    async () => drawnCamera((await ask('GET', '/portrait')).portrait),
  );

async function ring() {
  await ask('POST');
  isExpected = true;
  await enter();
}

/** What fails here, or breaks later, is tried again by `refresh`. */
async function enter() {
  if (socket || !isExpected) return;
  socket = io({ path: '/video', transports: ['websocket'], reconnection: false, autoConnect: false });
  try {
    camera = await openCamera();
    socket.auth = { token: (await ask('POST', '/video')).rtcToken };
  } catch (failure) {
    leave();
    throw failure;
  }
  element('own').srcObject = camera.stream;
  socket.on('member', () => peer ?? offer().catch(complain));
  socket.on('signal', ({ id, answer, candidate }) => {
    // A patient who came back quickly answers also the offer that was made before.
    if (id === offerID)
      (answer ? peer?.setRemoteDescription(answer) : peer?.addIceCandidate(candidate))?.catch(complain);
  });
  socket.on('left', dropPatient);
  socket.on('ended', () => {
    isExpected = false;
  });
  socket.on('connect_error', leave);
  socket.on('disconnect', leave);
  socket.connect();
}

async function offer() {
  const id = Math.random();
  const connection = new RTCPeerConnection({ iceServers: [], bundlePolicy: 'max-bundle' });
  peer = connection;
  offerID = id;
  connection.onicecandidate = ({ candidate }) => candidate && socket.emit('signal', { id, candidate });
  connection.ontrack = ({ streams: [stream] }) => {
    element('patient').srcObject = stream;
  };
  for (const track of camera.stream.getTracks()) connection.addTrack(track, camera.stream);
  // Sent before it is set, so that it holds no address: those go through the sandbox's filter.
  const description = await connection.createOffer();
  if (connection !== peer) return;
  socket.emit('signal', { id, offer: description });
  await connection.setLocalDescription(description);
}

function dropPatient() {
  peer?.close();
  peer = undefined;
  element('patient').srcObject = null;
}

function leave() {
  dropPatient();
  for (const track of camera?.stream.getTracks() ?? []) track.stop();
  camera?.stop?.();
  camera = undefined;
  socket = undefined;
  element('own').srcObject = null;
  for (const kind of ['audio', 'video']) element(kind).ariaPressed = 'false';
}

function toggle(kind) {
  const tracks = camera.stream.getTracks();
  const track = tracks.find((each) => each.kind === kind);
  track.enabled = !track.enabled;
  element(kind).ariaPressed = String(!track.enabled);
  socket.emit('media', Object.fromEntries(tracks.map((each) => [each.kind, each.enabled])));
}

function lineOf({ username, text, url }) {
  const line = document.createElement('li');
  line.append(
    `${username}: `,
    url ? Object.assign(document.createElement('a'), { href: url, target: '_blank', text }) : text,
  );
  return line;
}

async function refresh() {
  const { names, patient, messages } = await ask('GET');
  element('title').textContent = `Dr. ${names.doctor} with ${names.patient}`;
  element('state').textContent = answers[patient] ?? 'No consultation runs.';
  for (const id of ['end', 'send']) element(id).disabled = !patient;
  for (const id of ['audio', 'video']) element(id).disabled = !camera;
  if (element('messages').children.length !== messages.length)
    element('messages').replaceChildren(...messages.map(lineOf));
  if (patient) await enter();
}

element('ring').onclick = () => ring().catch(complain);
element('end').onclick = () => ask('DELETE').catch(complain);
for (const kind of ['audio', 'video']) element(kind).onclick = () => toggle(kind);
element('form').onsubmit = (event) => {
  event.preventDefault();
  ask('POST', '/messages', { text: element('text').value }).then(() => element('form').reset(), complain);
};
setInterval(() => refresh().catch(complain), 500);
