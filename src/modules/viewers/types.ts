import type { PlainScreenProps } from '@/core/screen/PlainScreen.types';
import type { FileRecord } from '@/modules/files/schemas';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import type { ReturnTarget } from '@/modules/selectors/returnSelectorResult';
import type { PointItem } from '@/modules/wallet/schemas';

type PageParams = {
  url?: string;
  title?: string;
  /** The route name of the screen to return to. By default, the previous screen. */
  backTo?: string;
};

export type WebViewScreenParams = PageParams & { isPayment?: boolean };

export type OldWebViewParams = PageParams & {
  /** Shown instead of `url`. */
  source?: { uri?: string; html?: string };
  showBottomBar?: boolean;
  /** JavaScript to run after the page has loaded. */
  injectedCode?: string;
};

/**
 * The route params of the file viewers: the fields of a file, and options of the viewer. The screens for orders and
 * bookings get this object in their route param `prescriptionDetails`.
 */
export type ViewerParams = FileRecord &
  ReturnTarget & {
    cloudFileType?: string;
    uri?: string;
    extension?: string;
    titleHeader?: string;
    doctorName?: string;
    patientName?: string;
    hidePatientName?: boolean;
    finalDate?: string;
    /** The side of an ID card, for example "ID Front". */
    itemtype?: string;
    /** Set by the pharmacy's list of prescriptions. The title then contains only the doctor's name. */
    defaultTitle?: boolean | string;
    endorsementDetails?: {
      partnercode?: string;
      endorsementid?: string;
      timeOfAppointment?: string;
      selectedBranch?: unknown;
    };
    /** The route name of the screen that opened the viewer. */
    source?: string;
    /** Like `source`, but has precedence if both are set. */
    __viewerSource?: string;
    /** The label of the button that selects the file. */
    buttonText?: string;
    /** Opens a new screen, even if another viewer already shows the file. */
    navigationPush?: boolean;
    /** True if a link has opened the viewer. The viewer then fetches the file's type and coupons. */
    __shouldFetchTokenFiles?: boolean;
    /** True if the patient is about to replace this prescription. */
    replace?: boolean;
    /** The loyalty points that the patient earned by buying the medicines of the prescription. */
    loyaltyPoints?: Partial<PointItem>;
  };

export type PDFViewerParams = Omit<ViewerParams, 'url'> & {
  /** A URL, or the id of a document that is part of the app. */
  url?: string | number;
  /** The copy of the file that the patient has downloaded. */
  fileObj?: { filePath?: string; downloadExists?: boolean };
};

export type DownloaderParams = Pick<ViewerParams, 'url' | 'cloudFileType' | 'uploadid' | 'orderid' | 'docid'> & {
  /** The file's URLs: from the back end ("remote"), from the route params ("params"), and on the phone ("local"). */
  sources?: Partial<Record<string, { uri: string }>>;
  /** The key of the shown URL in `sources`. */
  sourceType?: string;
  /** True if other apps can't open the shown URL. The modal then fetches a new URL. */
  skipRemoteURL?: boolean;
  infoOnly?: boolean;
};

export type MapViewerParams = ReturnTarget & {
  data?: Partial<BranchRecord>;
  mapViewerType?: 'HPBranchInfo';
  /** Hides the button that selects the location. */
  viewOnly?: boolean;
};

export type MapViewerSettingsFactory = (
  params: MapViewerParams,
) => Pick<PlainScreenProps, 'tailType' | 'tailOnPress' | 'lastComponent'>;
