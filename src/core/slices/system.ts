import { appVersions } from '@/core/config';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { Restore } from '@/core/store/restore';
import { uuid } from '@/core/uuid';
import { omit, toObjectEnum } from '@/core/values';
import { InternalAppVersionIncrementValue } from '@/core/version/versions';

/** Settings that several features share; any other is known to its own feature only. */
export const SystemSettingKeys = toObjectEnum(['isAccountDeleting']);
export const debugKeys = toObjectEnum(['shouldAlwaysShowModal', 'shouldShowModalButton']);

/** Whether this build offers testers the box with which one-time guides show every time. */
export const shouldShow: boolean = false;

type PatientsOfDoctor = { patients?: Record<string, unknown> };

/** What the app knows about itself from one start to the next. */
export type SystemState = {
  appVersion: number;
  /** The newest version that the server knows. */
  remoteVersion: number;
  /** This start follows a large jump of the version. */
  newVersion: boolean;
  /** When the version was last checked. */
  lastUpdated: string;
  /** The same version ran last time. */
  refreshed: boolean;
  fromStoreStatus: boolean;
  /** There was a large jump at some time. */
  fromLastVersion: boolean;
  topics: string[];
  /** Whatever a feature wants to remember under a name of its own. */
  settings: Record<string, unknown>;
  /** These three were left by older versions of the app and are only read, and emptied bit by bit. */
  tokenDataSave: Record<string, { doctor: string; patient: string }>;
  doctorsSave: Record<string, PatientsOfDoctor>;
  patientsSave: Record<string, unknown>;
  /** Names this installation. */
  uuid: string;
  /** Versions of the app for which a store review was asked. */
  storeReview: Record<string, true>;
  /** By account and topic. */
  userPreferredTopics?: Record<string, Record<string, boolean>>;
};

const now = () => new Date().toISOString();

export const System = {
  updateVersion: (payload: number) => ({ type: 'update_version', payload, lastUpdated: now() }) as const,
  /** @unused */
  updateRefreshed: (payload: boolean) => ({ type: 'update_refreshed', payload }) as const,
  updateFromStore: (payload: boolean) => ({ type: 'UPDATE__FROM_STORE', payload, lastUpdated: now() }) as const,
  updateLastUpdated: () => ({ type: 'UPDATE__LAST_UPDATED', lastUpdated: now() }) as const,
  /** @unused */
  updateFromLastVersion: (payload: boolean) => ({ type: 'UPDATE__FROM_LAST_VERSION', payload }) as const,
  updateTopics: (topics: string[]) => ({ type: 'UPDATE_TOPICS', topics }) as const,
  /** @unused */
  toggleUserPreference: (payload: { topic: string; accountId: string }) =>
    ({ type: 'update_userPreferredTopics', payload }) as const,
  updateSettings: (key: string, value: unknown) => ({ type: 'UPDATE_SETTINGS', key, value }) as const,
  removeSpecificTokenData: (token: string) => ({ type: 'REMOVE_SPECIFICTOKENDATA', token }) as const,
  /** Empties the whole store. @unused */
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
  'store/RESTORE': (state, { saved }) => restoreSystem(state, saved.System as Partial<SystemState> | undefined),
  update_version: (state, { payload, lastUpdated }) => ({ ...state, remoteVersion: payload, lastUpdated }),
  update_refreshed: (state, { payload }) => ({ ...state, refreshed: payload }),
  UPDATE__FROM_STORE: (state, { payload, lastUpdated }) => ({ ...state, fromStoreStatus: payload, lastUpdated }),
  UPDATE__LAST_UPDATED: (state, { lastUpdated }) => ({ ...state, lastUpdated }),
  UPDATE__FROM_LAST_VERSION: (state, { payload }) => ({ ...state, fromLastVersion: payload }),
  UPDATE_TOPICS: (state, { topics }) => ({ ...state, topics }),
  update_userPreferredTopics: (state, { payload: { topic, accountId } }) => {
    const topics = state.userPreferredTopics?.[accountId];
    return {
      ...state,
      // A topic without a value counts as switched on.
      userPreferredTopics: {
        ...state.userPreferredTopics,
        [accountId]: { ...topics, [topic]: topics?.[topic] === false },
      },
    };
  },
  UPDATE_SETTINGS: (state, { key, value }) =>
    state.settings[key] === value ? state : { ...state, settings: { ...state.settings, [key]: value } },
  REMOVE_SPECIFICTOKENDATA: (state, { token }) => removeTokenData(state, token),
  'system/UPDATE__UUID': (state, action) => ({ ...state, uuid: action.uuid }),
  SET__IS_REVIEW_PROMPTED: (state, { payload }) => ({ ...state, storeReview: { ...state.storeReview, ...payload } }),
});

function restoreSystem(state: SystemState, saved: Partial<SystemState> | undefined): SystemState {
  if (!saved) return state;
  const running = appVersions.internalVersion;
  const newVersion = running - (saved.appVersion ?? 0) >= InternalAppVersionIncrementValue.MAJOR;
  return {
    ...state,
    ...saved,
    appVersion: running,
    newVersion,
    fromLastVersion: saved.fromLastVersion || newVersion,
    refreshed: saved.appVersion === running,
    settings: { ...state.settings, ...saved.settings },
  };
}

function removeTokenData(state: SystemState, token: string): SystemState {
  const entry = state.tokenDataSave[token];
  if (!entry) return state;
  return {
    ...state,
    tokenDataSave: omit(state.tokenDataSave, token),
    patientsSave: omit(state.patientsSave, entry.patient),
    doctorsSave: withoutPatient(state.doctorsSave, entry),
  };
}

function withoutPatient(doctors: SystemState['doctorsSave'], { doctor, patient }: { doctor: string; patient: string }) {
  const known = doctors[doctor];
  if (!known) return doctors;
  const patients = omit(known.patients ?? {}, patient);
  return Object.keys(patients).length ? { ...doctors, [doctor]: { ...known, patients } } : omit(doctors, doctor);
}
