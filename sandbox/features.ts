import { accounts } from './features/accounts/accounts.ts';
import { addressBook } from './features/addressBook/addressBook.ts';
import { appointments } from './features/appointments/appointments.ts';
import { statusSamples } from './features/appointments/statusSamples.ts';
import { assistant } from './features/assistant/assistant.ts';
import { babyBook } from './features/babyBook/babyBook.ts';
import { basket } from './features/basket/basket.ts';
import { calls } from './features/calls/calls.ts';
import { captcha } from './features/captcha/captcha.ts';
import { directory } from './features/directory/directory.ts';
import { attachments } from './features/files/attachments.ts';
import { documents } from './features/files/documents.ts';
import { files } from './features/files/files.ts';
import { orderFiles } from './features/files/orderFiles.ts';
import { flags } from './features/flags.ts';
import { generalControl } from './features/generalControl.ts';
import { healthCards } from './features/healthCards.ts';
import { insight } from './features/insight.ts';
import { insurerQueue } from './features/insurerQueue.ts';
import { links } from './features/links.ts';
import { medicines } from './features/medicines/medicines.ts';
import { messages } from './features/messages/messages.ts';
import { messageSamples } from './features/messages/samples.ts';
import { minimalResponses } from './features/minimalResponses/minimalResponses.ts';
import { onDemand } from './features/onDemand/onDemand.ts';
import { orders } from './features/orders/orders.ts';
import { partners } from './features/partners.ts';
import { bills } from './features/payments/bills.ts';
import { gateway } from './features/payments/gateway.ts';
import { places } from './features/places/places.ts';
import { policyPages } from './features/policyPages.ts';
import { profiles } from './features/profiles.ts';
import { programs } from './features/programs.ts';
import { push } from './features/push/push.ts';
import { realtime } from './features/realtime/realtime.ts';
import { labResults } from './features/receivedFiles/labResults.ts';
import { materials } from './features/receivedFiles/materials.ts';
import { receivedFiles } from './features/receivedFiles/receivedFiles.ts';
import { records } from './features/records/records.ts';
import { samplePatients } from './features/samplePatients/samplePatients.ts';
import { sitePages } from './features/sitePages.ts';
import { store } from './features/store.ts';
import { surveys } from './features/surveys.ts';
import { time } from './features/time.ts';
import { version } from './features/version.ts';
import { loyalty } from './features/wallet/loyalty.ts';
import { programmeCoupons } from './features/wallet/programmeCoupons.ts';
import { wallet } from './features/wallet/wallet.ts';
import { web } from './features/web.ts';
import type { Feature } from './sandbox.ts';

/** All features of the sandbox, in the order in which they add their routes. */
export const features: Feature[] = [
  generalControl,
  // The middleware of this feature only runs for routes that are added after it.
  minimalResponses,
  time,
  version,
  insight,
  files,
  links,
  policyPages,
  sitePages,
  push,
  store,
  flags,
  captcha,
  accounts,
  records,
  samplePatients,
  healthCards,
  surveys,
  appointments,
  statusSamples,
  directory,
  profiles,
  partners,
  medicines,
  places,
  addressBook,
  orders,
  basket,
  calls,
  receivedFiles,
  labResults,
  materials,
  documents,
  attachments,
  orderFiles,
  wallet,
  loyalty,
  programmeCoupons,
  gateway,
  bills,
  realtime,
  onDemand,
  insurerQueue,
  messages,
  messageSamples,
  babyBook,
  assistant,
  programs,
  web,
];
