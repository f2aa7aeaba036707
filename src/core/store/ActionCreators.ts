import { Connection } from '@/core/slices/connection';
import { Debug } from '@/core/slices/debug';
import { Navigation } from '@/core/slices/navigation';
import { NewMarker } from '@/core/slices/newMarker';
import { System } from '@/core/slices/system';
import { Time } from '@/core/slices/time';
import { UnconfirmedRequests } from '@/core/slices/unconfirmedRequests';
import { Account } from '@/modules/accounts/slice';
import { EventsList } from '@/modules/appointments/eventsListSlice';
import { Invites } from '@/modules/appointments/invitesSlice';
import { Call } from '@/modules/calls/slice';
import { Booking } from '@/modules/directory/slice';
import { Feedback } from '@/modules/feedback/slice';
import { Files } from '@/modules/files/slice';
import { Form } from '@/modules/forms/slice';
import { HMODirect } from '@/modules/HMODirect/slice';
import { SearchBot } from '@/modules/healthAssistant/slice';
import { GrowthMilestones } from '@/modules/healthRecords/growthMilestonesSlice';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { Questionnaire } from '@/modules/healthRecords/questionnaireSlice';
import { Chat } from '@/modules/messaging/chatSlice';
import { Unread } from '@/modules/messaging/unreadSlice';
import { OnDemand } from '@/modules/onDemand/slice';
import { AddressBook } from '@/modules/orders/addressBook/slice';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { Delivery } from '@/modules/orders/deliverySlice';
import { HomeService, HPExpress } from '@/modules/orders/labs/slices';
import { Partner } from '@/modules/orders/partners/slice';
import { Profile } from '@/modules/profiles/slice';
import { DoctorPatientsList } from '@/modules/queueTokens/doctorPatientsListSlice';
import { Redeemable } from '@/modules/wallet/programmeCouponsSlice';

/**
 * The action creators of most slices: `store.dispatch(ActionCreators.System.updateUUID())`. New code imports the action
 * creators from the slice's own file instead.
 */
export const ActionCreators = {
  Account,
  AddressBook,
  Booking,
  Call,
  Chat,
  Connection,
  Debug,
  Delivery,
  DoctorPatientsList,
  EventsList,
  Feedback,
  Files,
  Form,
  GrowthMilestones,
  HMODirect,
  HPExpress,
  HealthUpdate,
  HomeService,
  Invites,
  Navigation,
  NewMarker,
  OnDemand,
  Partner,
  Pharmacy,
  Basket: Pharmacy,
  Profile,
  Questionnaire,
  Redeemable,
  SearchBot,
  System,
  Time,
  UnconfirmedRequests,
  Unread,
};
