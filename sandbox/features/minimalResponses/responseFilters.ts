import type * as accounts from '@/modules/accounts/schemas';
import type * as reminders from '@/modules/appointmentConfirmations/schemas';
import type { callEventSchema } from '@/modules/calls/events';
import type * as calls from '@/modules/calls/schemas';
import type * as feedback from '@/modules/feedback/schemas';
import type * as files from '@/modules/files/schemas';
import type * as insurer from '@/modules/HMODirect/schemas';
import type * as assistant from '@/modules/healthAssistant/schemas';
import type * as health from '@/modules/healthRecords/schemas';
import type * as messaging from '@/modules/messaging/schemas';
import type * as addressBook from '@/modules/orders/addressBook/schemas';
import type * as basket from '@/modules/orders/basket/schemas';
import type * as labs from '@/modules/orders/labs/schemas';
import type * as partners from '@/modules/orders/partners/schemas';
import type * as orders from '@/modules/orders/schemas';
import type * as payments from '@/modules/payments/schemas';
import type * as profiles from '@/modules/profiles/schemas';
import type * as programs from '@/modules/programs/schemas';
import type * as records from '@/modules/queueTokens/schemas';
import type { ServerEvent } from '@/modules/realtime/events';
import type * as wallet from '@/modules/wallet/schemas';

import { createFieldRemover, minimizeFields, type ResponseFilter } from './createFilters.ts';
import {
  minimizeAcceptedAppointment,
  minimizeAppointment,
  minimizeBasket,
  minimizeBills,
  minimizeDoctors,
  minimizeIdSets,
  minimizeInvite,
  minimizeListedOrder,
  minimizeMessages,
  minimizeNewPatientRequest,
  minimizeOnDemandRequest,
  minimizeOrder,
  minimizeOrderResponse,
  minimizePastConsultation,
  minimizeQuestionnaire,
  minimizeReceivedFiles,
  minimizeRequest,
  minimizeSentMessage,
  minimizeSurvey,
  minimizeUploadResponse,
} from './sharedFilters.ts';

/**
 * For each endpoint, a filter that removes the optional fields, which the real back end may omit. The name of each
 * entry consists of the host, the method and the path below /api. Responses of all other endpoints stay complete.
 *
 * Update this table when you learn which fields the real back end sends. If the back end always sends a field, remove
 * the field from the filter of the endpoint. If the back end can omit a field, add the field to the filter.
 */
export const responseFilters: Record<`${'api' | 'directory' | 'pay'} ${'GET' | 'POST'} /${string}`, ResponseFilter> = {
  // The account and its patient records
  'api GET /patient/account': createFieldRemover<typeof accounts.detailsResponseSchema>({
    removedIfEmpty: ['middlename', 'email', 'tokens', 'partnerhmo', 'blockbooking', 'lastbookingdetails'],
  }),
  'api GET /patient/account/unverifiedtokens': createFieldRemover<typeof accounts.unverifiedResponseSchema>({
    removedIfEmpty: ['tokens', 'tokens.doctor.mainspecialty', 'tokens.doctor.profileurl'],
  }),
  'api GET /appointmentconfirmation/unverifiedtokens': createFieldRemover<typeof reminders.unverifiedResponseSchema>({
    removedIfEmpty: [
      'data',
      'data.doctor.profileurl',
      'data.doctor.provider',
      'data.doctor.hidesalutation',
      'data.doctor.mainspecialty',
    ],
  }),
  'api GET /appointmentconfirmation/:id': createFieldRemover<typeof reminders.statusResponseSchema>({
    alwaysRemoved: ['extradata.apptdate'],
    removedIfEmpty: ['extradata.message'],
  }),
  'api POST /details': createFieldRemover<typeof records.tokenDetailsResponseSchema>({
    removedIfEmpty: [
      'blockbooking',
      'blockmessage',
      'patient.middlename',
      'patient.email',
      'patient.address',
      'doctor.provider',
      'doctor.hideSalutation',
      'doctor.hasAnnouncement',
      'doctor.hmos',
      'doctor.clinics.visible',
      'doctor.clinics.virtual',
      'doctor.clinics.onsite',
      'doctor.clinics.hospital',
      'doctor.clinics.address',
      'doctor.clinics.OnlinePaywallEnabled',
      'doctor.clinics.PhysicalPaywallEnabled',
    ],
  }),
  'api GET /doctor/:tag': createFieldRemover<typeof records.doctorResponseSchema>({
    alwaysRemoved: ['doctor.usertag', 'doctor.lastname', 'doctor.mainspecialty', 'doctor.profile_url', 'doctor.gender'],
    removedIfEmpty: ['doctor.provider', 'doctor.hideSalutation', 'doctor.hasAnnouncement', 'doctor.hmos'],
  }),
  'api GET /profile/': createFieldRemover<typeof profiles.profilesResponseSchema>({
    removedIfEmpty: ['profiles', 'profiles.middlename', 'profiles.email', 'profiles.tokens'],
  }),
  'api GET /profile/idset': minimizeIdSets,
  'api GET /profile/:profile/idset': minimizeIdSets,

  // Appointments
  'api GET /appointments': minimizeFields(
    { now: minimizeAcceptedAppointment, future: minimizeAcceptedAppointment },
    { removedIfEmpty: ['future'] },
  ),
  'api GET /appointments/requests': minimizeRequest,
  'api GET /appointments/denied': minimizeRequest,
  'api GET /appointments/apprequest/:id': minimizeAppointment,
  'api GET /appointments/verificationrequest/:id': minimizeNewPatientRequest,
  'api GET /appointments/newrequests': minimizeNewPatientRequest,
  'api GET /invites': minimizeFields({ invites: minimizeInvite }, { removedIfEmpty: ['invites'] }),
  'api GET /invites/invitation/:token': minimizeInvite,
  'api GET /invites/bookingdetails/:rest{.+}': minimizeInvite,
  'api GET /ondemand/bookings': minimizeFields({ bookings: minimizeOnDemandRequest }, { removedIfEmpty: ['bookings'] }),
  'api GET /ondemand/details/:id': minimizeOnDemandRequest,
  'api GET /sessions/active': createFieldRemover<typeof calls.session>({
    alwaysRemoved: ['token', 'channelname', 'start_date', 'session_duration', 'messagestats'],
  }),
  'api GET /sessions/accountactive': createFieldRemover<typeof calls.sessions>({
    alwaysRemoved: ['end_date', 'session_duration', 'messagestats'],
  }),
  'api GET /survey/:id': createFieldRemover<typeof feedback.surveyResponseSchema>({
    removedIfEmpty: ['survey.partnercode', 'survey.responsedate'],
  }),

  // The insurer's queue
  'api GET /patient/hmoregister/doctors': createFieldRemover<typeof insurer.doctorsResponseSchema>({
    alwaysRemoved: ['doctors.image'],
    removedIfEmpty: ['doctors'],
  }),
  'api GET /patient/hmoregister/members': createFieldRemover<typeof insurer.membersResponseSchema>({
    removedIfEmpty: ['members', 'members.details.middlename'],
  }),

  // Messages and files
  'api GET /messages/combined': minimizeMessages,
  'api GET /messages/appointments/:id': minimizeMessages,
  'api GET /messages/ordermessages/:id': minimizeMessages,
  'api POST /messages/send': minimizeSentMessage,
  'api POST /messages/appointments/:id/send': minimizeSentMessage,
  'api GET /messages/session/files': minimizeReceivedFiles,
  'api GET /messages/session/:channel/files': minimizeReceivedFiles,
  'api GET /messages/labresults': createFieldRemover<typeof files.labResultsResponseSchema>({
    removedIfEmpty: ['token', 'resulttype'],
  }),
  'api GET /pxmaterials': createFieldRemover<typeof files.educMaterialsResponseSchema>({
    removedIfEmpty: ['pxmaterials.author', 'pxmaterials.files'],
  }),
  'api GET /ids': createFieldRemover<typeof files.documentsResponseSchema>({ removedIfEmpty: ['ids'] }),
  'api GET /prescriptions': createFieldRemover<typeof files.documentsResponseSchema>({ removedIfEmpty: ['ids'] }),
  'api POST /ids': minimizeUploadResponse,
  'api POST /prescriptions': minimizeUploadResponse,

  // Payments
  'api GET /bills': minimizeBills,
  'api GET /bills/account': minimizeBills,
  'api GET /wallet/coupons': createFieldRemover<typeof wallet.walletPageResponseSchema>({
    removedIfEmpty: [
      'coupons',
      'coupons.current_redeem_count',
      'coupons.match_criteria.txn_types',
      'coupons.last_used_on',
    ],
  }),
  'api GET /wallet/giftcards': createFieldRemover<typeof wallet.walletPageResponseSchema>({
    removedIfEmpty: ['giftcards', 'giftcards.match_criteria.txn_types', 'giftcards.used_on', 'giftcards.refunded_on'],
  }),
  'api GET /wallet/loyaltypoints': createFieldRemover<{ data: wallet.PointItem[] }>({ removedIfEmpty: ['data'] }),
  'api GET /wallet/loyaltypoints/unclaimed': createFieldRemover<{ data: wallet.PointItem[] }>({
    removedIfEmpty: ['data'],
  }),
  'pay GET /checkouts/:id': createFieldRemover<typeof payments.transactionResponseSchema>({
    removedIfEmpty: ['data.redemption_codes', 'data.metadata'],
  }),

  // Orders of medicines and lab tests
  'api GET /partners': createFieldRemover<typeof partners.partnersResponseSchema>({
    removedIfEmpty: [
      'partners.profile_url',
      'partners.termsurl',
      'partners.blockeddates',
      'partners.service_hours',
      'partners.service_types',
    ],
  }),
  'api GET /medicine/account/orders': minimizeFields({ orders: minimizeListedOrder }),
  'api GET /medicine/account/orders/:id': minimizeOrder,
  'api POST /medicine/basket/checkout': minimizeOrderResponse,
  'api POST /diagnostics/account/calculateprice': createFieldRemover<typeof orders.feesResponseSchema>({
    alwaysRemoved: ['homeservicefee', 'transpofee', 'total'],
  }),
  'api GET /medkit/profile': createFieldRemover<{ data: basket.MedicineProfile[] }>({
    removedIfEmpty: ['data', 'data.packaging', 'data.detailedinfo'],
  }),
  'api GET /medicine/basket': minimizeBasket,
  'api POST /medicine/basket/reorder/:order': minimizeBasket,
  'api GET /medicine/account/prescriptionbreakdown/:id': createFieldRemover<typeof basket.breakdownResponseSchema>({
    removedIfEmpty: ['prescription.data'],
  }),
  'api GET /homeservicelabs/catalog': createFieldRemover<typeof labs.catalogResponseSchema>({
    removedIfEmpty: ['data.description', 'data.provider', 'data.hpTestCode', 'data.HPESpecialTest'],
  }),
  'api GET /addressbook': createFieldRemover<typeof addressBook.entriesResponseSchema>({
    removedIfEmpty: [
      'addresses',
      'addresses.landmark',
      'addresses.confirmed',
      'addresses.defaultPharmacy',
      'addresses.defaultHomeservice',
    ],
  }),

  // Children
  'api GET /babybook/pastconsultations': minimizePastConsultation,
  'api GET /babybook/consultationdetails': minimizePastConsultation,
  'api GET /babybook/immunizations': createFieldRemover<{ data: health.DoctorDose }>({
    removedIfEmpty: ['data.brand', 'data.abbreviation', 'data.components'],
  }),
  'api GET /babybook/immunizations/reference': createFieldRemover<{ data: health.ReferenceDose }>({
    alwaysRemoved: ['data.data.abbreviation'],
  }),
  'api GET /babybook/healthupdate/response/latest': minimizeQuestionnaire,
  'api GET /babybook/healthupdate/response/:id': minimizeQuestionnaire,

  // The health assistant and the health programmes
  'api POST /searchbot/session/:id/complaint': createFieldRemover<typeof assistant.complaintResponseSchema>({
    removedIfEmpty: ['questions.choices'],
  }),
  'api POST /searchbot/session/:id/askassistant': createFieldRemover<typeof assistant.assistantResponseSchema>({
    removedIfEmpty: ['response.notvalid', 'response.endsession', 'response.searcharguments'],
  }),
  'api GET /vxcampaignquestion/:id': createFieldRemover<typeof programs.questionnaireResponseSchema>({
    removedIfEmpty: ['data.questions.question_type'],
  }),

  // The doctor directory
  'directory GET /directory/getdoctors': minimizeDoctors,
  'directory POST /directory/querydoctorinfobybatch': minimizeDoctors,
};

/** For each socket event, a filter that removes the optional fields, so that tests can check the app without them. */
export const eventFilters: Partial<Record<ServerEvent, ResponseFilter>> = {
  'room message': createFieldRemover<typeof messaging.chatItemSchema>({
    alwaysRemoved: ['clientRefId', 'createdAt', 'msgtype'],
  }),
  'order message': createFieldRemover<typeof messaging.chatItemSchema>({ alwaysRemoved: ['clientRefId', 'createdAt'] }),
  sharedfile: createFieldRemover<typeof files.receivedFileSchema>({
    alwaysRemoved: ['received', 'date', 'coupons'],
    removedIfEmpty: ['msg'],
  }),
  requeststart: createFieldRemover<typeof callEventSchema>({ alwaysRemoved: ['call_confirm', 'end_date'] }),
  'new-survey': minimizeSurvey,
  'new-order-survey': minimizeSurvey,
};
