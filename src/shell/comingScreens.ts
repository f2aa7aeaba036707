import type { TabScreenNames } from '@/core/screenNames';

/** By feature, the names of its routes. */
type Coming = Record<string, readonly string[]>;

/** Screens that the app will have: each shows a plain page that names its feature. A registered route holds over it. */
export const signedIn = {
  Files: ['Tabbed/Files', 'FileFolder', 'LabResultsFolder'],
  'Archived profiles': ['Flow__Notices/ArchivedMergedTokens'],
  'Your doctor': ['DoctorProfile'],
  Transactions: ['Flow__Refund'],
  Appointments: [
    'Flow__Appointments/ConsultationDetails',
    'Flow__Appointments/Requirements',
    'Flow__Appointments/BookingInvite',
    'Flow__Appointments/ConsultationEventTypeNow',
    'Flow__Appointments/ApptConfirmationIntermediary',
    'Flow__Appointments/ApptConfirmationCancelOrReschedule',
  ],
  Messages: [
    'Flow__Chat/ChatScreen',
    'Flow__Chat/RequestChatScreen',
    'Flow__Chat/OrderChatScreen',
    'Flow__Chat/SessionReadOnlyChat',
  ],
  'Online consultations': [
    'Flow__Calls/IncomingCall',
    'Flow__Calls/Conference',
    'Flow__Calls/ConferenceChat',
    'Flow__Calls/Sessions',
  ],
  Orders: [
    'Flow__MedicineOrders/OrderTypeSwitch',
    'Flow__MedicineOrders/LabServiceType',
    'Flow__MedicineOrders/LabOrderResult',
    'Flow__MedicineOrders/LabOrderDetails',
    'Flow__MedicineOrders/OrderReport',
    'Flow__MedicineOrders/LabExpressOrder',
    'Flow__MedicineOrders/OrderDetailsV3',
    'Flow__MedicineOrders/OrderDetails_HomeServiceLabs',
    'Flow__MedicineOrders/OrderDetails_VXHPExpress',
  ],
  Selection: [
    'Flow__Selectors/ItemSelector',
    'Flow__Selectors/MapLocation',
    'Flow__Selectors/MediaChooser',
    'Flow__Selectors/CameraRoll',
    'Flow__Selectors/TimePicker',
    'Flow__Selectors/DateTimePicker',
  ],
  'File viewers': [
    'Flow__Viewers/PDFViewer',
    'Flow__Viewers/MediaViewer',
    'Rezid__Viewers/FileViewer',
    'Flow__Viewers/EducMaterial',
    'Flow__Viewers/MapViewer',
  ],
  'Doctor search': [
    'Flow__NativeBooking/SearchFilter',
    'Flow__NativeBooking/FindADoctor',
    'Flow__NativeBooking/SavedDoctors',
    'Flow__NativeBooking/DoctorSearch',
    'Flow__Linking/LinkingDoctorSearch',
    'Flow__NativeBooking/SearchResults',
    'Flow__NativeBooking/DoctorProfile',
    'Flow__NativeBooking/FAQItems',
    'Flow__NativeBooking/DirectoryHome',
  ],
  'Terms and conditions': ['Flow__TermsAndConditions/TermsAndConditions'],
  Forms: ['FormScreen'],
  'Address book': ['AddressBookEntry'],
  Programs: ['Screen__DudezeProgramDetails', 'Dudeze_FinishedSigningUp'],
  'Health assistant': [
    'SpecializationBot__HealthConcern',
    'SpecializationBot__BasicInfo',
    'Screen__SpecializationChatbot',
    'Screen__SpecializationChatbotIntro',
  ],
  'Consult now': ['OnDemand/StatusPage', 'OnDemand/Specialties', 'OnDemand/Results'],
  Pharmacy: [
    'Pharmacy/PharmacyLanding',
    'PharmacyModal__TestScreen',
    'Pharmacy/Basket',
    'Pharmacy/CatalogSearch',
    'Pharmacy/EditPrescriptionSection',
    'Pharmacy/Transactions',
    'Pharmacy/FileSelector',
    'Pharmacy/ViewPrescription',
    'Pharmacy/MissingPrescriptionSelector',
    'Pharmacy/OrderScreen',
    'Pharmacy/CheckoutInfo',
    'Pharmacy/FileSelectorPreviewScreen',
    'Pharmacy/PWDSCForm',
    'Pharmacy/PWDSelector',
  ],
  'Laboratory tests': ['services/hpexpress/index'],
  Wallet: [
    'Flow__VXWallet/MyWallet',
    'Flow__VXWallet/CouponsAll',
    'Flow__VXWallet/Screen__RedeemableDetail',
    'Flow__VXWallet/GiftCardsAll',
    'Flow__VXWallet/LoyaltyDashboard',
  ],
  'Baby book': [
    'profile/growthmilestones',
    'profile/dashboard',
    'profile/lastconsultation/summary',
    'profile/growthcharts',
    'profile/immunizationrecords',
    'profile/growthhistory',
    'profile/consultation/history',
    'profile/lastconsultation/files',
    'profile/vaccineschedule',
    'profile/vaccineschedule/calendar',
    'profile/healthUpdate',
    'profile/feedbackForm',
    'profile/TabbedConsultationFiles',
    'profile/growthdatainput',
  ],
  'Health-card consultations': [
    'hmodirect/waiting',
    'hmodirect/booking',
    'hmodirect/selection',
    'hmodirect/memberships',
  ],
} as const satisfies Coming;

export const signedOut = {
  'Health-card sign-in': ['Flow__Accounts/Screen__HealthCareMemberLogin'],
} as const satisfies Coming;

export const openToAll = {
  'Health-card consultations': ['hmodirect/providers', 'hmodirect/claim'],
  'Web pages': ['Flow__Viewers/OldWebview', 'Flow__Viewers/Webview'],
  'Health campaigns': ['campaign/DoctorsCampaign'],
} as const satisfies Coming;

export const modals = {
  Ratings: ['Modal__StarRating', 'Modal__IncompleteConsultModal', 'Modal__ConfirmConsultDone'],
  Messages: ['Modal__ChatOptions'],
  Dialogs: [
    'Modal__LongTextForm',
    'Modal__NoInternet',
    'Modal__AppTrackingInfo',
    'Modal__TechnicalDifficulties',
    'Modal__ActivityIndicator',
    'Modal__GenericInstructionModal',
    'Modal__GenericSimpleAlertModal',
    'Modal__RecommendationModal',
    'Modal__WebView',
    'Modal__Advertisement',
  ],
  Files: ['Modal__FileDownloader'],
  'Laboratory tests': ['BlankRequest__LabRequest', 'Modal__MoreInfoRush', 'Modal__HPExpressCancellation'],
  'Doctor search': [
    'Modal__HMOPartnersList',
    'Modal__InactiveDoctor',
    'Modal__LOAResponseModal',
    'Modal__ReferralSelectDoctor',
  ],
  Forms: ['Modal__FormInstances'],
  'Health assistant': ['Modal__ExitChatBot', 'Modal__SpecializationBotFeedback', 'Modal__SessionOptions'],
  'Consult now': ['Modal__OnDemandWillBeCancelled', 'Modal__OnDemandNotifyMe'],
  Pharmacy: [
    'Modal__PharmacyReorderWithBasketItems',
    'Modal__PharmacyPrescriptionOrderOptions',
    'Modal__PharmacyEditNonPrescription',
    'Modal__PharmacyRemoveProductModal',
    'Modal__PharmacyPharmacistAssigned',
    'Modal__PharmacistUnavailableItems',
    'Modal__OrderInstructions',
  ],
} as const satisfies Coming;

type NamesIn<Set> = Set extends Coming ? Set[keyof Set][number] : never;
type ComingName =
  | NamesIn<typeof signedIn | typeof signedOut | typeof openToAll | typeof modals>
  | (typeof TabScreenNames)[keyof typeof TabScreenNames];

declare global {
  interface ComingRouteParams extends Record<ComingName, object | undefined> {}
}
