import { connectionReducer } from '@/core/slices/connection';
import { debugReducer } from '@/core/slices/debug';
import { navigationReducer } from '@/core/slices/navigation';
import { newMarkerReducer } from '@/core/slices/newMarker';
import { systemReducer } from '@/core/slices/system';
import { timeReducer } from '@/core/slices/time';
import { unconfirmedRequestsReducer } from '@/core/slices/unconfirmedRequests';
import { accountReducer } from '@/modules/accounts/slice';
import { eventsListReducer } from '@/modules/appointments/eventsListSlice';
import { invitesReducer } from '@/modules/appointments/invitesSlice';
import { callReducer } from '@/modules/calls/slice';
import { bookingReducer } from '@/modules/directory/slice';
import { feedbackReducer } from '@/modules/feedback/slice';
import { filesReducer } from '@/modules/files/slice';
import { formReducer } from '@/modules/forms/slice';
import { HMODirectReducer } from '@/modules/HMODirect/slice';
import { searchBotReducer } from '@/modules/healthAssistant/slice';
import { babyBookReducer } from '@/modules/healthRecords/babyBookSlice';
import { growthMilestonesReducer } from '@/modules/healthRecords/growthMilestonesSlice';
import { healthUpdateReducer } from '@/modules/healthRecords/healthUpdateSlice';
import { questionnaireReducer } from '@/modules/healthRecords/questionnaireSlice';
import { chatReducer } from '@/modules/messaging/chatSlice';
import { unreadReducer } from '@/modules/messaging/unreadSlice';
import { onDemandReducer } from '@/modules/onDemand/slice';
import { addressBookReducer } from '@/modules/orders/addressBook/slice';
import { pharmacyReducer } from '@/modules/orders/basket/slice';
import { deliveryReducer } from '@/modules/orders/deliverySlice';
import { HPExpressReducer, homeServiceReducer } from '@/modules/orders/labs/slices';
import { partnerReducer } from '@/modules/orders/partners/slice';
import { profileReducer } from '@/modules/profiles/slice';
import { doctorPatientsListReducer } from '@/modules/queueTokens/doctorPatientsListSlice';
import { redeemableReducer } from '@/modules/wallet/programmeCouponsSlice';
import { walletReducer } from '@/modules/wallet/walletSlice';

import { withStructuralSharing } from './withStructuralSharing';

/**
 * The phone saves these slices and restores them when the app starts. If the back end can send a slice's data again,
 * list the slice in `fetchedData.ts` too, with the fields that exist only on this phone.
 *
 * After an app update, phones still have the state that the last release saved. So when the type of a saved field
 * changes, give the field a new name. A new property inside an existing field has to be optional. `lastRelease.test.ts`
 * checks this with a sample of the last release's state.
 */
export const savedSliceReducers = {
  Account: accountReducer,
  AddressBook: addressBookReducer,
  BabyBook: babyBookReducer,
  Call: withStructuralSharing(callReducer),
  Chat: chatReducer,
  Delivery: withStructuralSharing(deliveryReducer),
  DoctorPatientsList: doctorPatientsListReducer,
  /** Requests whose response was lost. Phones save this slice as `Doubts`, so it keeps this name. */
  Doubts: unconfirmedRequestsReducer,
  EventsList: withStructuralSharing(eventsListReducer),
  Feedback: feedbackReducer,
  Files: withStructuralSharing(filesReducer),
  Form: formReducer,
  GrowthMilestones: growthMilestonesReducer,
  HMODirect: HMODirectReducer,
  HealthUpdate: healthUpdateReducer,
  NewMarker: newMarkerReducer,
  OnDemand: onDemandReducer,
  Partner: withStructuralSharing(partnerReducer),
  Pharmacy: pharmacyReducer,
  Profile: profileReducer,
  Questionnaire: questionnaireReducer,
  SearchBot: searchBotReducer,
  System: systemReducer,
  Unread: withStructuralSharing(unreadReducer),
};

/** These slices start with their initial state each time the app starts. */
export const transientSliceReducers = {
  Booking: bookingReducer,
  Connection: connectionReducer,
  Debug: debugReducer,
  HPExpress: HPExpressReducer,
  HomeService: homeServiceReducer,
  Invites: withStructuralSharing(invitesReducer),
  Navigation: navigationReducer,
  Redeemable: redeemableReducer,
  Time: timeReducer,
  Wallet: walletReducer,
};

export type SavedSlice = keyof typeof savedSliceReducers;

export const savedSliceNames = Object.keys(savedSliceReducers) as SavedSlice[];
