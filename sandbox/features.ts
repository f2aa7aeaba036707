import { accountFeature } from './features/accounts/accounts.ts';
import { addressBookFeature } from './features/addressBook/addressBook.ts';
import { appointmentFeature } from './features/appointments/appointments.ts';
import { statusSampleFeature } from './features/appointments/statusSamples.ts';
import { assistantFeature } from './features/assistant/assistant.ts';
import { babyBookFeature } from './features/babyBook/babyBook.ts';
import { basketFeature } from './features/basket/basket.ts';
import { callFeature } from './features/calls/calls.ts';
import { captchaFeature } from './features/captcha/captcha.ts';
import { directoryFeature } from './features/directory/directory.ts';
import { attachmentFeature } from './features/files/attachments.ts';
import { documentFeature } from './features/files/documents.ts';
import { fileFeature } from './features/files/files.ts';
import { orderFileFeature } from './features/files/orderFiles.ts';
import { flagFeature } from './features/flags.ts';
import { generalControlFeature } from './features/generalControl.ts';
import { healthCardFeature } from './features/healthCards.ts';
import { insightFeature } from './features/insight.ts';
import { insurerQueueFeature } from './features/insurerQueue.ts';
import { shortLinkFeature } from './features/links.ts';
import { medicineFeature } from './features/medicines/medicines.ts';
import { messageFeature } from './features/messages/messages.ts';
import { messageSampleFeature } from './features/messages/samples.ts';
import { minimalResponseFeature } from './features/minimalResponses/minimalResponses.ts';
import { onDemandFeature } from './features/onDemand/onDemand.ts';
import { orderFeature } from './features/orders/orders.ts';
import { partnerFeature } from './features/partners.ts';
import { billFeature } from './features/payments/bills.ts';
import { paymentGatewayFeature } from './features/payments/gateway.ts';
import { placeFeature } from './features/places/places.ts';
import { profileFeature } from './features/profiles.ts';
import { programFeature } from './features/programs.ts';
import { pushFeature } from './features/push/push.ts';
import { socketFeature } from './features/realtime/realtime.ts';
import { labResultFeature } from './features/receivedFiles/labResults.ts';
import { materialFeature } from './features/receivedFiles/materials.ts';
import { receivedFileFeature } from './features/receivedFiles/receivedFiles.ts';
import { recordFeature } from './features/records/records.ts';
import { samplePatientFeature } from './features/samplePatients/samplePatients.ts';
import { sitePageFeature } from './features/sitePages.ts';
import { storePageFeature } from './features/store.ts';
import { surveyFeature } from './features/surveys.ts';
import { timeFeature } from './features/time.ts';
import { versionFeature } from './features/version.ts';
import { loyaltyFeature } from './features/wallet/loyalty.ts';
import { programmeCouponFeature } from './features/wallet/programmeCoupons.ts';
import { walletFeature } from './features/wallet/wallet.ts';
import { webAppFeature } from './features/web.ts';
import { webPageFeature } from './features/webPages.ts';
import type { Feature } from './sandbox.ts';

/** All features of the sandbox, in the order in which they add their routes. */
export const features: Feature[] = [
  generalControlFeature,
  // This feature can only change the responses of features below it.
  minimalResponseFeature,
  timeFeature,
  versionFeature,
  insightFeature,
  fileFeature,
  shortLinkFeature,
  webPageFeature,
  sitePageFeature,
  pushFeature,
  storePageFeature,
  flagFeature,
  captchaFeature,
  accountFeature,
  recordFeature,
  samplePatientFeature,
  healthCardFeature,
  surveyFeature,
  appointmentFeature,
  statusSampleFeature,
  directoryFeature,
  profileFeature,
  partnerFeature,
  medicineFeature,
  placeFeature,
  addressBookFeature,
  orderFeature,
  basketFeature,
  callFeature,
  receivedFileFeature,
  labResultFeature,
  materialFeature,
  documentFeature,
  attachmentFeature,
  orderFileFeature,
  walletFeature,
  loyaltyFeature,
  programmeCouponFeature,
  paymentGatewayFeature,
  billFeature,
  socketFeature,
  onDemandFeature,
  insurerQueueFeature,
  messageFeature,
  messageSampleFeature,
  babyBookFeature,
  assistantFeature,
  programFeature,
  webAppFeature,
];
