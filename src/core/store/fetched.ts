import type { RootState } from './rootReducer';

/** The saved slices that the back end can fill anew, each with those of its fields that only this phone knows. */
const fetchedSlices: { [Name in keyof RootState]?: (keyof RootState[Name])[] } = {
  AddressBook: [],
  BabyBook: ['selectedBabyID', 'screenViewCount'],
  Chat: [],
  Delivery: [],
  DoctorPatientsList: ['consents', 'pendingTokens', 'savedDoctors'],
  EventsList: [],
  Feedback: ['lastForm'],
  Files: [],
  GrowthMilestones: [],
  OnDemand: ['bannerVisibility'],
  Orders: [],
  Partner: [],
  Pharmacy: ['coupons', 'referrers', 'checkout', 'tempPrescriptionItems', 'tempPrescriptionItemsQuantity'],
  Profile: [],
  Unread: ['lastReadItem', 'readUntil'],
};

/** For when something saved can't be drawn. The sign-in and all drafts stay. */
export const forgetFetched = { type: 'store/FORGET_FETCHED' } as const;

export function withoutFetched(state: RootState, initial: RootState): RootState {
  const slices = Object.entries(fetchedSlices).map(([name, own]) => {
    const slice = name as keyof RootState;
    const kept = Object.entries(state[slice]).filter(([field]) => (own as string[]).includes(field));
    return [name, { ...initial[slice], ...Object.fromEntries(kept) }];
  });
  return { ...state, ...Object.fromEntries(slices) };
}
