import type { RootState } from './rootReducer';

/**
 * The saved slices whose data the back end can send again. The listed fields are exceptions: their data exists only on
 * this phone.
 */
export const localFieldsOfFetchedSlices: { [Name in keyof RootState]?: (keyof RootState[Name])[] } = {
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
};

/**
 * Removes the data that the back end can send again. Dispatched when the app has failed to render, because saved data
 * may be the cause.
 */
export const clearFetchedData = { type: 'store/FORGET_FETCHED' } as const;

/**
 * Resets the data that the back end can send again. Keeps the sign-in, drafts, unsent messages and all other data that
 * exists only on this phone.
 */
export function removeFetchedData(state: RootState, initialState: RootState): RootState {
  const fetchedSliceNames = Object.keys(localFieldsOfFetchedSlices) as (keyof RootState)[];
  const resetSlices = fetchedSliceNames.map((sliceName) => {
    const localFields = pickFields(state[sliceName], localFieldsOfFetchedSlices[sliceName] ?? []);
    return [sliceName, { ...initialState[sliceName], ...localFields }];
  });
  const unsentMessages = getUnsentMessages(state.Chat.chatItems);
  return {
    ...state,
    ...Object.fromEntries(resetSlices),
    Chat: { ...initialState.Chat, chatItems: unsentMessages },
  };
}

function pickFields(slice: object, fieldNames: string[]): object {
  const pickedEntries = Object.entries(slice).filter(([name]) => fieldNames.includes(name));
  return Object.fromEntries(pickedEntries);
}

/** Returns the unsent messages by the id of their conversation. */
function getUnsentMessages(chatItems: RootState['Chat']['chatItems']) {
  const conversations = Object.entries(chatItems).map(([conversationId, messages]) => {
    const unsentMessages = messages?.filter((message) => message?.sent === false);
    return [conversationId, unsentMessages] as const;
  });
  return Object.fromEntries(conversations.filter(([, unsentMessages]) => unsentMessages?.length));
}
