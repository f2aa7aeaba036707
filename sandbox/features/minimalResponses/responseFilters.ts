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

import {
  filterAcceptedAppointment,
  filterAppointment,
  filterBasket,
  filterBills,
  filterDoctors,
  filterIdSets,
  filterInvite,
  filterListedOrder,
  filterMessages,
  filterNewPatientRequest,
  filterOnDemandRequest,
  filterOrder,
  filterOrderResponse,
  filterPastConsultation,
  filterQuestionnaire,
  filterReceivedFiles,
  filterRequest,
  filterSentMessage,
  filterSurvey,
  filterUploadResponse,
} from './sharedFilters.ts';
import { filterFields, type ResponseFilter, withoutFields } from './withoutFields.ts';

/**
 * The filters for minimal responses, by host, method and path below /api. Responses of other endpoints stay complete. A field
 * that ends with a question mark is only removed if it is empty.
 *
 * When we
 * learn which fields the real back end sends, this table must change: remove a field from its filter if the back end always
 * sends it, and add a field that may be missing.
 */
export const responseFilters: Record<`${'api' | 'directory' | 'pay'} ${'GET' | 'POST'} /${string}`, ResponseFilter> = {
  // The account and its patient records
  'api GET /patient/account': withoutFields<typeof accounts.detailsResponseSchema>(
    'middlename?',
    'email?',
    'tokens?',
    'partnerhmo?',
    'blockbooking?',
    'lastbookingdetails?',
  ),
  'api GET /patient/account/unverifiedtokens': withoutFields<typeof accounts.unverifiedResponseSchema>(
    'tokens?',
    'tokens.doctor.mainspecialty?',
    'tokens.doctor.profileurl?',
  ),
  'api GET /appointmentconfirmation/unverifiedtokens': withoutFields<typeof reminders.unclaimedResponseSchema>(
    'data?',
    'data.doctor.profileurl?',
    'data.doctor.provider?',
    'data.doctor.hidesalutation?',
    'data.doctor.mainspecialty?',
  ),
  'api GET /appointmentconfirmation/:id': withoutFields<typeof reminders.statusResponseSchema>(
    'extradata.apptdate',
    'extradata.message?',
  ),
  'api POST /details': withoutFields<typeof records.tokenDetailsResponseSchema>(
    'blockbooking?',
    'blockmessage?',
    'patient.middlename?',
    'patient.email?',
    'patient.address?',
    'doctor.provider?',
    'doctor.hideSalutation?',
    'doctor.hasAnnouncement?',
    'doctor.hmos?',
    'doctor.clinics.visible?',
    'doctor.clinics.virtual?',
    'doctor.clinics.onsite?',
    'doctor.clinics.hospital?',
    'doctor.clinics.address?',
    'doctor.clinics.OnlinePaywallEnabled?',
    'doctor.clinics.PhysicalPaywallEnabled?',
  ),
  'api GET /doctor/:tag': withoutFields<typeof records.doctorResponseSchema>(
    'doctor.usertag',
    'doctor.lastname',
    'doctor.mainspecialty',
    'doctor.profile_url',
    'doctor.gender',
    'doctor.provider?',
    'doctor.hideSalutation?',
    'doctor.hasAnnouncement?',
    'doctor.hmos?',
  ),
  'api GET /profile/': withoutFields<typeof profiles.profilesResponseSchema>(
    'profiles?',
    'profiles.middlename?',
    'profiles.email?',
    'profiles.tokens?',
  ),
  'api GET /profile/idset': filterIdSets,
  'api GET /profile/:profile/idset': filterIdSets,

  // Appointments
  'api GET /appointments': filterFields({ now: filterAcceptedAppointment, 'future?': filterAcceptedAppointment }),
  'api GET /appointments/requests': filterRequest,
  'api GET /appointments/denied': filterRequest,
  'api GET /appointments/apprequest/:id': filterAppointment,
  'api GET /appointments/verificationrequest/:id': filterNewPatientRequest,
  'api GET /appointments/newrequests': filterNewPatientRequest,
  'api GET /invites': filterFields({ 'invites?': filterInvite }),
  'api GET /invites/invitation/:token': filterInvite,
  'api GET /invites/bookingdetails/:rest{.+}': filterInvite,
  'api GET /ondemand/bookings': filterFields({ 'bookings?': filterOnDemandRequest }),
  'api GET /ondemand/details/:id': filterOnDemandRequest,
  'api GET /sessions/active': withoutFields<typeof calls.session>(
    'token',
    'channelname',
    'start_date',
    'session_duration',
    'messagestats',
  ),
  'api GET /sessions/accountactive': withoutFields<typeof calls.sessions>(
    'end_date',
    'session_duration',
    'messagestats',
  ),
  'api GET /survey/:id': withoutFields<typeof feedback.surveyResponseSchema>(
    'survey.partnercode?',
    'survey.responsedate?',
  ),

  // The insurer's queue
  'api GET /patient/hmoregister/doctors': withoutFields<typeof insurer.doctorsResponseSchema>(
    'doctors?',
    'doctors.image',
  ),
  'api GET /patient/hmoregister/members': withoutFields<typeof insurer.membersResponseSchema>(
    'members?',
    'members.details.middlename?',
  ),

  // Messages and files
  'api GET /messages/combined': filterMessages,
  'api GET /messages/appointments/:id': filterMessages,
  'api GET /messages/ordermessages/:id': filterMessages,
  'api POST /messages/send': filterSentMessage,
  'api POST /messages/appointments/:id/send': filterSentMessage,
  'api GET /messages/session/files': filterReceivedFiles,
  'api GET /messages/session/:channel/files': filterReceivedFiles,
  'api GET /messages/labresults': withoutFields<typeof files.labResultsResponseSchema>('token?', 'resulttype?'),
  'api GET /pxmaterials': withoutFields<typeof files.educMaterialsResponseSchema>(
    'pxmaterials.author?',
    'pxmaterials.files?',
  ),
  'api GET /ids': withoutFields<typeof files.documentsResponseSchema>('ids?'),
  'api GET /prescriptions': withoutFields<typeof files.documentsResponseSchema>('ids?'),
  'api POST /ids': filterUploadResponse,
  'api POST /prescriptions': filterUploadResponse,

  // Payments
  'api GET /bills': filterBills,
  'api GET /bills/account': filterBills,
  'api GET /wallet/coupons': withoutFields<typeof wallet.walletPageResponseSchema>(
    'coupons?',
    'coupons.current_redeem_count?',
    'coupons.match_criteria.txn_types?',
    'coupons.last_used_on?',
  ),
  'api GET /wallet/giftcards': withoutFields<typeof wallet.walletPageResponseSchema>(
    'giftcards?',
    'giftcards.match_criteria.txn_types?',
    'giftcards.used_on?',
    'giftcards.refunded_on?',
  ),
  'api GET /wallet/loyaltypoints': withoutFields<{ data: wallet.PointItem[] }>('data?'),
  'api GET /wallet/loyaltypoints/unclaimed': withoutFields<{ data: wallet.PointItem[] }>('data?'),
  'pay GET /checkouts/:id': withoutFields<typeof payments.transactionResponseSchema>(
    'data.redemption_codes?',
    'data.metadata?',
  ),

  // Orders of medicines and lab tests
  'api GET /partners': withoutFields<typeof partners.partnersResponseSchema>(
    'partners.profile_url?',
    'partners.termsurl?',
    'partners.blockeddates?',
    'partners.service_hours?',
    'partners.service_types?',
  ),
  'api GET /medicine/account/orders': filterFields({ orders: filterListedOrder }),
  'api GET /medicine/account/orders/:id': filterOrder,
  'api POST /medicine/basket/checkout': filterOrderResponse,
  'api POST /diagnostics/account/calculateprice': withoutFields<typeof orders.feesResponseSchema>(
    'homeservicefee',
    'transpofee',
    'total',
  ),
  'api GET /medkit/profile': withoutFields<{ data: basket.MedicineProfile[] }>(
    'data?',
    'data.packaging?',
    'data.detailedinfo?',
  ),
  'api GET /medicine/basket': filterBasket,
  'api POST /medicine/basket/reorder/:order': filterBasket,
  'api GET /medicine/account/prescriptionbreakdown/:id':
    withoutFields<typeof basket.breakdownResponseSchema>('prescription.data?'),
  'api GET /homeservicelabs/catalog': withoutFields<typeof labs.catalogResponseSchema>(
    'data.description?',
    'data.provider?',
    'data.hpTestCode?',
    'data.HPESpecialTest?',
  ),
  'api GET /addressbook': withoutFields<typeof addressBook.entriesResponseSchema>(
    'addresses?',
    'addresses.landmark?',
    'addresses.confirmed?',
    'addresses.defaultPharmacy?',
    'addresses.defaultHomeservice?',
  ),

  // Children
  'api GET /babybook/pastconsultations': filterPastConsultation,
  'api GET /babybook/consultationdetails': filterPastConsultation,
  'api GET /babybook/immunizations': withoutFields<{ data: health.DoctorDose }>(
    'data.brand?',
    'data.abbreviation?',
    'data.components?',
  ),
  'api GET /babybook/immunizations/reference': withoutFields<{ data: health.ReferenceDose }>('data.data.abbreviation'),
  'api GET /babybook/healthupdate/response/latest': filterQuestionnaire,
  'api GET /babybook/healthupdate/response/:id': filterQuestionnaire,

  // The assistant and the programmes
  'api POST /searchbot/session/:id/complaint':
    withoutFields<typeof assistant.complaintResponseSchema>('questions.choices?'),
  'api POST /searchbot/session/:id/askassistant': withoutFields<typeof assistant.assistantResponseSchema>(
    'response.notvalid?',
    'response.endsession?',
    'response.searcharguments?',
  ),
  'api GET /vxcampaignquestion/:id': withoutFields<typeof programs.questionnaireResponseSchema>(
    'data.questions.question_type?',
  ),

  // The doctor directory
  'directory GET /directory/getdoctors': filterDoctors,
  'directory POST /directory/querydoctorinfobybatch': filterDoctors,
};

/** The filters for the payloads of socket events. */
export const eventFilters: Partial<Record<ServerEvent, ResponseFilter>> = {
  'room message': withoutFields<typeof messaging.chatItemSchema>('clientRefId', 'createdAt', 'msgtype'),
  'order message': withoutFields<typeof messaging.chatItemSchema>('clientRefId', 'createdAt'),
  sharedfile: withoutFields<typeof files.receivedFileSchema>('received', 'date', 'coupons', 'msg?'),
  requeststart: withoutFields<typeof callEventSchema>('call_confirm', 'end_date'),
  'new-survey': filterSurvey,
  'new-order-survey': filterSurvey,
};
