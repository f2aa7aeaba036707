import type { RootState } from './rootReducer';

/** The saved slices that the back end can fill anew, each with those of its fields that only this phone knows. */
export const fetchedSlices: { [Name in keyof RootState]?: (keyof RootState[Name])[] } = {
  AddressBook: [],
  BabyBook: ['selectedBabyID', 'screenViewCount'],
  Delivery: [],
  DoctorPatientsList: ['consents', 'pendingTokens', 'savedDoctors'],
  EventsList: [],
  Feedback: ['lastForm'],
  Files: [],
  GrowthMilestones: [],
  OnDemand: ['bannerVisibility'],
  Partner: [],
  Pharmacy: [
    'coupons',
    'referrers',
    'checkout',
    'lastOrders',
    'awaitedItems',
    'tempPrescriptionItems',
    'tempPrescriptionItemsQuantity',
  ],
  Profile: [],
  SearchBot: [],
  Unread: ['lastReadItem', 'readUntil'],
};

/** For when something saved can't be drawn. The sign-in, all drafts and what was never sent stay. */
export const clearFetchedData = { type: 'store/FORGET_FETCHED' } as const;

export function withoutFetched(state: RootState, initial: RootState): RootState {
  const slices = Object.entries(fetchedSlices).map(([name, own]) => {
    const slice = name as keyof RootState;
    const kept = Object.entries(state[slice]).filter(([field]) => (own as string[]).includes(field));
    return [name, { ...initial[slice], ...Object.fromEntries(kept) }];
  });
  const Chat = { ...initial.Chat, chatItems: unsentOf(state.Chat.chatItems) };
  return { ...state, ...Object.fromEntries(slices), Chat };
}

function unsentOf(chatItems: RootState['Chat']['chatItems']) {
  const unsent = Object.entries(chatItems).map(([channel, items]) => [
    channel,
    items?.filter((item) => item?.sent === false),
  ]);
  return Object.fromEntries(unsent.filter(([, items]) => items?.length));
}
