import type { ComponentType, ReactNode } from 'react';
import type { FlatListProps } from 'react-native';

import type { BottomButtonProps } from '@/components/bottom/BottomButton';
import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';

import type { Location } from '../places/types';
import type { SelectorRequest } from '../returnSelectorResult';
import type { DataType } from './constants';

/** What the modifier proposes and the caller may overrule. */
export type ListSettings<Row> = {
  title?: string;
  multiple?: boolean;
  /** A single choice waits for the button instead of answering at the first tap. */
  showConfirmButton?: boolean;
  /** Shows the modifier's note on terms; the button waits for the agreements. */
  showtNc?: boolean;
  searchable?: boolean;
  searchString?: string;
  /** The fields that are searched besides "title" and "subtitle". */
  searchTargets?: string[];
  searchPlaceholder?: string;
  titleKey?: string;
  subtitleKey?: string;
  /** In the order in which they were chosen. */
  selectedValues?: Row[];
};

type CommonParams = SelectorRequest &
  ListSettings<unknown> & {
    /** The rows, where the modifier brings none. */
    data?: readonly unknown[];
    /** The answer holds the field `selectedTargetID` of each row in place of the row. */
    returnSelectedTarget?: boolean;
    selectedTargetID?: string;
    currentValue?: unknown;
  };

type FileListParams = {
  /** The files that the caller has already. */
  current?: { uploadid?: string }[];
  /** Whether those come with coupons; such files don't mix with others. */
  hasCoupons?: boolean;
  /** A chosen lab request is answered; else it is submitted to the laboratory. */
  willGoBack?: boolean;
  __internalGroupKey?: string;
};

type TestListParams = FileListParams & { currentValue?: string[]; targetData?: string; fieldName?: string };

export type DoctorFilterType = Extract<DataType, `doctorSearch_${string}`>;

type OwnParams = Record<DoctorFilterType, { redirectToSearchFilter?: boolean }> & {
  LabTests: FileListParams;
  Prescriptions: FileListParams;
  HomeServiceTests: TestListParams;
  HPExpressTests: TestListParams;
  Geolocation: { currentValue?: Partial<Location> | null; search?: string };
  AddressBook: { currentValue?: string; serviceType?: 'pharmacy' | 'homeservice' };
};

/** With the data type "default" the rows and all settings are the caller's. */
export type ItemSelectorParams = CommonParams & KeyedParams<DataType | 'default', OwnParams, 'dataType'>;

export type ParamsFor<Key extends DataType> = CommonParams & { dataType: Key } & ParamsOf<Key, OwnParams>;

/** What the caller gets. `value` is a list even for a single choice. */
export type ItemResult<Value = unknown> = { __selectorSource: string; dataType?: DataType; value: Value[] };

export type ListState<Row> = ListSettings<Row> & {
  data: readonly Row[];
  /** Shown in place of `data` while there is a search text. */
  filteredData: readonly Row[];
  searchString: string;
  selectedValues: Row[];
  refreshing?: boolean;
  /** `isAtEnd` where only a further page is missing. */
  errorObject?: { message?: string; failure?: unknown; isAtEnd?: boolean };
  agreements?: boolean[];
};

export type RowProps<Row> = {
  item: Row;
  selected: boolean;
  onPress: (row: Row) => void;
  __titleKey?: string;
  __subtitleKey?: string;
};

export type ListMembers<Row, Extra = object> = {
  renderItem?: ComponentType<RowProps<Row> & Extra>;
  /** Given to every row. */
  extraRenderItemProps?: Extra;
  /** Rows of one key are chosen together; without it the key is their `id`. */
  keyExtractor?: (row: Row) => string | undefined;
  isSelected?: (row: Row) => boolean;
  /** The rows that a search leaves, in their order, where the usual rule won't do. */
  search?: (rows: readonly Row[], text: string, fields: string[]) => Row[];
  /** Takes the whole search over, and sets `filteredData` itself. */
  onSearch?: () => void;
  headerTopComponent?: ReactNode | ComponentType;
  headerBottomComponent?: ReactNode | ComponentType;
  ListFooterComponent?: ComponentType;
  emptyComponent?: ComponentType;
  flatListProps?: Pick<FlatListProps<Row>, 'onEndReached' | 'onEndReachedThreshold'>;
  errorCondition?: () => boolean;
  /** With it an error is told as a failed fetch, beside a button that calls it. The list also calls it by itself. */
  retry?: () => unknown;
  /** Only false hides the button of a single choice. */
  showConfirmButtonCondition?: () => boolean | undefined;
  buttonTitle?: () => string | undefined;
  bottomButtonProps?: () => BottomButtonProps;
  tNc__noteButton?: () => ReactNode;
  /** Gets the chosen values in place of the caller. */
  customItemSelect?: (value: Row[]) => void;
};

export type ListOffers = {
  /** Answers the caller. */
  returnWithData: (value: unknown[]) => void;
  /** Searches for the present text at once. */
  onSearch: () => void;
};

export type ItemModifier<Key extends DataType, Row, Extra = object> = Modifier<
  ParamsFor<Key>,
  ListState<Row>,
  ListMembers<Row, Extra>,
  ListOffers
>;
