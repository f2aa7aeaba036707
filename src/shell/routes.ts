import type { FeatureRoutes, Route } from '@/core/navigation/Route';
import { accountRoutes } from '@/modules/accounts/routes';
import { appointmentConfirmationRoutes } from '@/modules/appointmentConfirmations/routes';
import { babyBookRoutes } from '@/modules/BabyBook/routes';
import { bookingRoutes } from '@/modules/booking/routes';
import { callRoutes } from '@/modules/calls/routes';
import { campaignRoutes } from '@/modules/campaigns/routes';
import { checkoutRoutes } from '@/modules/checkout/routes';
import { consentRoutes } from '@/modules/consents/routes';
import { consultationRoutes } from '@/modules/consultations/routes';
import { directoryRoutes } from '@/modules/directory/routes';
import { doctorRoutes } from '@/modules/doctors/routes';
import { feedbackRoutes } from '@/modules/feedback/routes';
import { fileRoutes } from '@/modules/files/routes';
import { formRoutes } from '@/modules/forms/routes';
import { HMODirectRoutes } from '@/modules/HMODirect/routes';
import { healthAssistantRoutes } from '@/modules/healthAssistant/routes';
import { healthUpdateRoutes } from '@/modules/healthUpdate/routes';
import { inviteCodeRoutes } from '@/modules/inviteCodes/routes';
import { labRoutes } from '@/modules/labs/routes';
import { messagingRoutes } from '@/modules/messaging/routes';
import { modalRoutes } from '@/modules/modals/routes';
import { onDemandRoutes } from '@/modules/onDemand/routes';
import { orderDetailsRoutes } from '@/modules/orderDetails/routes';
import { orderRoutes } from '@/modules/orders/routes';
import { pharmacyRoutes } from '@/modules/pharmacy/routes';
import { profileRoutes } from '@/modules/profiles/routes';
import { programRoutes } from '@/modules/programs/routes';
import { selectorRoutes } from '@/modules/selectors/routes';
import { tabRoutes } from '@/modules/tabs/routes';
import { transactionRoutes } from '@/modules/transactions/routes';
import { viewerRoutes } from '@/modules/viewers/routes';
import { walletRoutes } from '@/modules/wallet/routes';

import { debugRoutes } from './debug/routes';
import { shellRoutes } from './shellRoutes';

/** The routes of all features. Add the routes of a new feature here. */
const features: FeatureRoutes[] = [
  shellRoutes,
  tabRoutes,
  directoryRoutes,
  accountRoutes,
  appointmentConfirmationRoutes,
  babyBookRoutes,
  bookingRoutes,
  callRoutes,
  campaignRoutes,
  checkoutRoutes,
  consentRoutes,
  consultationRoutes,
  doctorRoutes,
  feedbackRoutes,
  fileRoutes,
  formRoutes,
  healthUpdateRoutes,
  HMODirectRoutes,
  healthAssistantRoutes,
  inviteCodeRoutes,
  labRoutes,
  messagingRoutes,
  modalRoutes,
  onDemandRoutes,
  orderDetailsRoutes,
  orderRoutes,
  pharmacyRoutes,
  profileRoutes,
  programRoutes,
  selectorRoutes,
  transactionRoutes,
  viewerRoutes,
  walletRoutes,
  debugRoutes,
];

const collectRoutes = (listName: keyof FeatureRoutes): Route[] =>
  features.flatMap((featureRoutes) => featureRoutes[listName] ?? []);

export const signedInRoutes = collectRoutes('signedIn');
export const signedOutRoutes = collectRoutes('signedOut');
export const openToAllRoutes = collectRoutes('openToAll');
export const Modals = collectRoutes('modals');
