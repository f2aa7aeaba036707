import type { PlainScreenProps } from '@/core/screen/PlainScreen.types';
import type { FileRecord } from '@/modules/files/schemas';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import type { SelectorRequest } from '@/modules/selectors/returnSelectorResult';
import type { PointItem } from '@/modules/wallet/schemas';

type PageParams = {
  url?: string;
  title?: string;
  /** The screen to go to when the page is left; one screen back without it. */
  backTo?: string;
};

export type WebViewScreenParams = PageParams & { isPayment?: boolean };

export type OldWebViewParams = PageParams & {
  /** Shown in place of `url`. */
  source?: { uri?: string; html?: string };
  showBottomBar?: boolean;
  /** Runs in the page once it has loaded. */
  injectedCode?: string;
};

/** A file, as a viewer is told of it and as the order flows get it under the name `prescriptionDetails`. */
export type ViewerParams = FileRecord &
  SelectorRequest & {
    cloudFileType?: string;
    /** An address to fall back on, where there is no `url`. */
    uri?: string;
    extension?: string;
    titleHeader?: string;
    doctorName?: string;
    patientName?: string;
    hidePatientName?: boolean;
    finalDate?: string;
    /** The side or page of an ID, such as "ID Front". */
    itemtype?: string;
    /** For the pharmacy's list of prescriptions: the title only names the doctor. */
    defaultTitle?: boolean | string;
    endorsementDetails?: {
      partnercode?: string;
      endorsementid?: string;
      timeOfAppointment?: string;
      selectedBranch?: unknown;
    };
    /** The route of the screen that lists the file. */
    source?: string;
    __viewerSource?: string;
    /** On the button that chooses the file for a selector. */
    buttonText?: string;
    /** Opens a screen of its own beside one that shows this file already. */
    navigationPush?: boolean;
    /** Only the file's id is known: what can be ordered with it has to be fetched first. */
    __shouldFetchTokenFiles?: boolean;
    /** A prescription that is about to be replaced. */
    replace?: boolean;
    loyaltyPoints?: Partial<PointItem>;
  };

export type PDFViewerParams = Omit<ViewerParams, 'url'> & {
  /** An address, or a document that comes with the app. */
  url?: string | number;
  /** A copy that was downloaded before. */
  fileObj?: { filePath?: string; downloadExists?: boolean };
};

export type DownloaderParams = Pick<ViewerParams, 'url' | 'cloudFileType' | 'uploadid' | 'orderid' | 'docid'> & {
  sources?: Partial<Record<string, { uri: string }>>;
  /** Which of the sources is shown. */
  sourceType?: string;
  /** The shown address opens only for the app: another has to be fetched. */
  skipRemoteURL?: boolean;
  infoOnly?: boolean;
};

export type MapViewerParams = SelectorRequest & {
  data?: Partial<BranchRecord>;
  mapViewerType?: 'HPBranchInfo';
  /** The place can't be chosen. */
  viewOnly?: boolean;
};

/** What a kind of place adds to the frame of its map. */
export type MapViewerModifier = (
  params: MapViewerParams,
) => Pick<PlainScreenProps, 'tailType' | 'tailOnPress' | 'lastComponent'>;
