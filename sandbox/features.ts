import { addAccountRoutes } from './features/accounts/accounts.ts';
import { addAddressBookRoutes } from './features/addressBook/addressBook.ts';
import { addAppointmentRoutes } from './features/appointments/appointments.ts';
import { addStatusSamples } from './features/appointments/statusSamples.ts';
import { addAssistantRoutes } from './features/assistant/assistant.ts';
import { addBabyBookRoutes } from './features/babyBook/babyBook.ts';
import { addBasketRoutes } from './features/basket/basket.ts';
import { addCallRoutes } from './features/calls/calls.ts';
import { addCaptchaRoutes } from './features/captcha/captcha.ts';
import { addDirectoryRoutes } from './features/directory/directory.ts';
import { addAttachmentRoutes } from './features/files/attachments.ts';
import { addDocumentRoutes } from './features/files/documents.ts';
import { addFileRoutes } from './features/files/files.ts';
import { addOrderFileRoutes } from './features/files/orderFiles.ts';
import { addFlagRoutes } from './features/flags.ts';
import { addGeneralControl } from './features/generalControl.ts';
import { addHealthCardRoutes } from './features/healthCards.ts';
import { addInsightRoutes } from './features/insight.ts';
import { addInsurerQueueRoutes } from './features/insurerQueue.ts';
import { addShortLinkRoutes } from './features/links.ts';
import { addMedicineRoutes } from './features/medicines/medicines.ts';
import { addMessageRoutes } from './features/messages/messages.ts';
import { addMessageSamples } from './features/messages/samples.ts';
import { addMinimalResponses } from './features/minimalResponses/minimalResponses.ts';
import { addOnDemandRoutes } from './features/onDemand/onDemand.ts';
import { addOrderRoutes } from './features/orders/orders.ts';
import { addPartnerRoutes } from './features/partners.ts';
import { addBillRoutes } from './features/payments/bills.ts';
import { addPaymentGateway } from './features/payments/gateway.ts';
import { addPlaceRoutes } from './features/places/places.ts';
import { addProfileRoutes } from './features/profiles.ts';
import { addProgramRoutes } from './features/programs.ts';
import { addPushRoutes } from './features/push/push.ts';
import { addSocketServer } from './features/realtime/realtime.ts';
import { addLabResultRoutes } from './features/receivedFiles/labResults.ts';
import { addMaterialRoutes } from './features/receivedFiles/materials.ts';
import { addReceivedFileRoutes } from './features/receivedFiles/receivedFiles.ts';
import { addRecordRoutes } from './features/records/records.ts';
import { addSamplePatients } from './features/samplePatients/samplePatients.ts';
import { addSitePages } from './features/sitePages.ts';
import { addStorePage } from './features/store.ts';
import { addSurveyRoutes } from './features/surveys.ts';
import { addTimeRoute } from './features/time.ts';
import { addVersionRoutes } from './features/version.ts';
import { addLoyaltyRoutes } from './features/wallet/loyalty.ts';
import { addProgrammeCouponRoutes } from './features/wallet/programmeCoupons.ts';
import { addWalletRoutes } from './features/wallet/wallet.ts';
import { serveWebApp } from './features/web.ts';
import { addWebPages } from './features/webPages.ts';
import type { Feature } from './sandbox.ts';

/** All features of the sandbox, in the order in which they add their routes. */
export const features: Feature[] = [
  addGeneralControl,
  // The middleware of this feature only runs for routes that are added after it.
  addMinimalResponses,
  addTimeRoute,
  addVersionRoutes,
  addInsightRoutes,
  addFileRoutes,
  addShortLinkRoutes,
  addWebPages,
  addSitePages,
  addPushRoutes,
  addStorePage,
  addFlagRoutes,
  addCaptchaRoutes,
  addAccountRoutes,
  addRecordRoutes,
  addSamplePatients,
  addHealthCardRoutes,
  addSurveyRoutes,
  addAppointmentRoutes,
  addStatusSamples,
  addDirectoryRoutes,
  addProfileRoutes,
  addPartnerRoutes,
  addMedicineRoutes,
  addPlaceRoutes,
  addAddressBookRoutes,
  addOrderRoutes,
  addBasketRoutes,
  addCallRoutes,
  addReceivedFileRoutes,
  addLabResultRoutes,
  addMaterialRoutes,
  addDocumentRoutes,
  addAttachmentRoutes,
  addOrderFileRoutes,
  addWalletRoutes,
  addLoyaltyRoutes,
  addProgrammeCouponRoutes,
  addPaymentGateway,
  addBillRoutes,
  addSocketServer,
  addOnDemandRoutes,
  addInsurerQueueRoutes,
  addMessageRoutes,
  addMessageSamples,
  addBabyBookRoutes,
  addAssistantRoutes,
  addProgramRoutes,
  serveWebApp,
];
