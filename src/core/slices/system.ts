import { appVersions } from '@/core/config';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { Restore } from '@/core/store/restore';
import { uuid } from '@/core/uuid';
import { omit, toObjectEnum } from '@/core/values';
import { InternalAppVersionIncrementValue } from '@/core/version/versions';

export const SystemSettingKeys = toObjectEnum(['isAccountDeleting']);
export const debugKeys = toObjectEnum(['shouldAlwaysShowModal', 'shouldShowModalButton']);

/** Whether this build shows testers a checkbox that makes one-time guides appear every time. */
export const shouldShow: boolean = false;

type SavedDoctor = { patients?: Record<string, unknown> };

export type SystemState = {
  appVersion: number;
  /** The minimum version of the app that the back end supports. */
  remoteVersion: number;
  /** Whether the app had a major update since its last start. */
  newVersion: boolean;
  /** When the version was last checked. */
  lastUpdated: string;
  /**
   * Whether the app had the same version at its last start. The name is unclear, but phones have saved the field under
   * this name.
   */
  refreshed: boolean;
  /** Whether the app store offers an update. */
  fromStoreStatus: boolean;
  /** Whether this installation ever had a major update. */
  fromLastVersion: boolean;
  /** The topics of the push notifications that the phone receives. */
  topics: string[];
  /** Values that several features save here. Each feature chooses its own keys. */
  settings: Record<string, unknown>;
  /**
   * Only older versions of the app have added entries to `tokenDataSave`, `doctorsSave` and `patientsSave`. This
   * version only removes them.
   */
  tokenDataSave: Record<string, { doctor: string; patient: string }>;
  doctorsSave: Record<string, SavedDoctor>;
  patientsSave: Record<string, unknown>;
  /** Identifies this installation. */
  uuid: string;
  /** The app versions in which the patient was asked for a review in the app store. */
  storeReview: Record<string, true>;
  /** Whether a topic is turned on. The first key is the account, the second key is the topic. */
  userPreferredTopics?: Record<string, Record<string, boolean>>;
};

const getCurrentDate = () => new Date().toISOString();

export const System = {
  updateVersion: (payload: number) => ({ type: 'update_version', payload, lastUpdated: getCurrentDate() }) as const,
  /** @unused */
  updateRefreshed: (payload: boolean) => ({ type: 'update_refreshed', payload }) as const,
  updateFromStore: (payload: boolean) =>
    ({ type: 'UPDATE__FROM_STORE', payload, lastUpdated: getCurrentDate() }) as const,
  updateLastUpdated: () => ({ type: 'UPDATE__LAST_UPDATED', lastUpdated: getCurrentDate() }) as const,
  /** @unused */
  updateFromLastVersion: (payload: boolean) => ({ type: 'UPDATE__FROM_LAST_VERSION', payload }) as const,
  updateTopics: (topics: string[]) => ({ type: 'UPDATE_TOPICS', topics }) as const,
  /** @unused */
  toggleUserPreference: (payload: { topic: string; accountId: string }) =>
    ({ type: 'update_userPreferredTopics', payload }) as const,
  updateSettings: (key: string, value: unknown) => ({ type: 'UPDATE_SETTINGS', key, value }) as const,
  removeSpecificTokenData: (recordToken: string) => ({ type: 'REMOVE_SPECIFICTOKENDATA', token: recordToken }) as const,
  /** Resets the whole store. @unused */
  SystemReset: () => ({ type: 'system/reset' }) as const,
  updateUUID: () => ({ type: 'system/UPDATE__UUID', uuid: uuid() }) as const,
  setIsReviewPrompted: (payload: Record<string, true>) => ({ type: 'SET__IS_REVIEW_PROMPTED', payload }) as const,
};

const initialState: SystemState = {
  appVersion: appVersions.internalVersion,
  remoteVersion: appVersions.internalVersion,
  newVersion: false,
  lastUpdated: '',
  refreshed: false,
  fromStoreStatus: false,
  fromLastVersion: false,
  topics: [],
  settings: {},
  tokenDataSave: {},
  doctorsSave: {},
  patientsSave: {},
  uuid: '',
  storeReview: {},
};

export const systemReducer = createReducer<SystemState, ActionsOf<typeof System> | Restore>(initialState, {
  'store/RESTORE': (state, { saved }) => restoreSystemSlice(state, saved.System as Partial<SystemState> | undefined),
  update_version: (state, { payload, lastUpdated }) => ({ ...state, remoteVersion: payload, lastUpdated }),
  update_refreshed: (state, { payload }) => ({ ...state, refreshed: payload }),
  UPDATE__FROM_STORE: (state, { payload, lastUpdated }) => ({ ...state, fromStoreStatus: payload, lastUpdated }),
  UPDATE__LAST_UPDATED: (state, { lastUpdated }) => ({ ...state, lastUpdated }),
  UPDATE__FROM_LAST_VERSION: (state, { payload }) => ({ ...state, fromLastVersion: payload }),
  UPDATE_TOPICS: (state, { topics }) => ({ ...state, topics }),
  update_userPreferredTopics: (state, { payload: { topic, accountId } }) => {
    const accountTopics = state.userPreferredTopics?.[accountId];
    // A topic that isn't saved yet counts as turned on.
    const isOn = accountTopics?.[topic] !== false;
    return {
      ...state,
      userPreferredTopics: { ...state.userPreferredTopics, [accountId]: { ...accountTopics, [topic]: !isOn } },
    };
  },
  UPDATE_SETTINGS: (state, { key, value }) =>
    state.settings[key] === value ? state : { ...state, settings: { ...state.settings, [key]: value } },
  REMOVE_SPECIFICTOKENDATA: (state, { token: recordToken }) => removeTokenData(state, recordToken),
  'system/UPDATE__UUID': (state, { uuid: newUUID }) => ({ ...state, uuid: newUUID }),
  SET__IS_REVIEW_PROMPTED: (state, { payload }) => ({ ...state, storeReview: { ...state.storeReview, ...payload } }),
});

function restoreSystemSlice(state: SystemState, savedState: Partial<SystemState> | undefined): SystemState {
  if (!savedState) return state;
  const currentVersion = appVersions.internalVersion;
  const versionAtLastStart = savedState.appVersion ?? 0;
  const versionIncrease = currentVersion - versionAtLastStart;
  // `MAJOR` is the number by which a major release increases the internal version.
  const isMajorUpdate = versionIncrease >= InternalAppVersionIncrementValue.MAJOR;
  const hasEverHadMajorUpdate = savedState.fromLastVersion || isMajorUpdate;
  const hasSameVersionAsAtLastStart = currentVersion === versionAtLastStart;
  return {
    ...state,
    ...savedState,
    appVersion: currentVersion,
    newVersion: isMajorUpdate,
    fromLastVersion: hasEverHadMajorUpdate,
    refreshed: hasSameVersionAsAtLastStart,
    settings: { ...state.settings, ...savedState.settings },
  };
}

/** Removes the data that older versions of the app have saved for a patient record. */
function removeTokenData(state: SystemState, recordToken: string): SystemState {
  const savedRecord = state.tokenDataSave[recordToken];
  if (!savedRecord) return state;
  const { doctor: doctorId, patient: patientId } = savedRecord;
  return {
    ...state,
    tokenDataSave: omit(state.tokenDataSave, recordToken),
    patientsSave: omit(state.patientsSave, patientId),
    doctorsSave: removePatient(state.doctorsSave, doctorId, patientId),
  };
}

/** Removes a patient from a doctor. A doctor without any other patients is removed too. */
function removePatient(savedDoctors: SystemState['doctorsSave'], doctorId: string, patientId: string) {
  const doctor = savedDoctors[doctorId];
  if (!doctor) return savedDoctors;
  const otherPatients = omit(doctor.patients ?? {}, patientId);
  const hasOtherPatients = Object.keys(otherPatients).length > 0;
  if (!hasOtherPatients) return omit(savedDoctors, doctorId);
  return { ...savedDoctors, [doctorId]: { ...doctor, patients: otherPatients } };
}
