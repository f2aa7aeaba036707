/*
 * Handles the free part of the conversation, in which doctors are searched and the patient can ask
 * about them. A chosen specialty leads straight to a search, while a typed question goes to the
 * back end, which may return search criteria. Unclear criteria are settled one at a time, with a
 * question for each, before the search runs. Both paths end in `recommendDoctors`, which saves the
 * filters and doctors under a shared id and shows them. Between a clarifying question and its
 * answer, the criteria wait in `searchToClarify`, outside the store, and `sendMessage` copies them
 * into the patient's next input.
 */
import { ensureServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { STATUS_CODES } from '@/modules/directory/constants';
import { fetchSearchPage } from '@/modules/directory/search/fetchSearchPage';
import { type DirectoryError, getReferenceDataMatch } from '@/modules/directory/service';
import type { BookingFilters, DoctorSearchResult } from '@/modules/directory/types';

import { BOT_MESSAGES, BubbleType, BotQuestionSequence as Steps } from '../constants';
import { createBotMessage, createFocusInputButton, createQuestion } from '../messages';
import { SearchBotService } from '../service';
import { showErrorSnackbar } from '../showErrorSnackbar';
import { SearchBot } from '../slice';
import type { AdditionalChoice, ChatMessage, SearchCriterion, UserInput } from '../types';
import { clarifyDate, createSearchFilters, createSearchKey, findItemFilter, idMaker, parseCriteria } from './criteria';
import { filteredResultsCopy, generateDoctorsSummary } from './doctorTexts';
import { onSessionEnd } from './onSessionEnd';
import { type Conversation, getSession } from './session';

/** The search whose unclear criterion the chatbot has asked about. Without such a search, `criteria` is empty. */
export const searchToClarify = { criteria: [] as SearchCriterion[] };

const maxSuggestions = 3;
const maxRecommendedDoctors = 3;

const notUnderstoodText =
  "I'm sorry, I didn't quite catch that. Could you please rephrase or provide more context? I can help in matters of health, hospitals, locations, and HMOs! ☺\uFE0F";
const noDoctorsText =
  "I'm sorry, but it seems we don't have any doctors that match your specific request at the moment. Please feel free to provide more details or consider adjusting your criteria, and we'll do our best to assist you.";

/**
 * The specialty comes from its own field of the input, not from the message text. If the directory
 * doesn't list it, the step and the messages stay as they are.
 */
export async function handleSpecialtyChoice(conversation: Conversation, { specialty }: UserInput) {
  const directorySpecialties = store.getState().Booking['doctor-specializations'];
  const specialtyItem = directorySpecialties.find(({ name }) => name === specialty);
  if (!specialtyItem) return;
  await recommendDoctors(conversation, {
    searchId: idMaker({ specialty }),
    filters: { ...getSession().searchFilter, specializations: [specialtyItem] },
    introduction: BOT_MESSAGES.DOCTOR_RECOMMENDATION(specialtyItem.name),
    showsTypingBubbleImmediately: true,
  });
}

/** The back end responds with a message or with the criteria for a new search. */
export async function handlePatientQuestion(conversation: Conversation, { text: question }: UserInput) {
  // `parseCriteria` looks up the criteria in these lists.
  await conversation.ensureFilterListsLoaded();
  const request = SearchBotService.askAssistant(conversation.sessionID, { userinput: question });
  const { response: responseData } = await conversation.waitFor(request);
  // The response to an earlier question may have hidden the text field. This step shows it again.
  conversation.setStep(Steps.DOCTOR_RECOMMENDATION);
  // Only the first filled field counts, in the order of the branches below. A message therefore
  // takes precedence over search criteria in the same response.
  const { message, notvalid, endsession, searcharguments } = responseData;
  if (message) await conversation.addMessagesAfterDelay(createBotMessage(message));
  else if (notvalid) await conversation.addMessagesAfterDelay(createBotMessage(notUnderstoodText));
  else if (endsession) onSessionEnd();
  else if (searcharguments) await searchOrClarify(conversation, parseCriteria(searcharguments));
}

/**
 * Fills in the criterion that the chatbot asked about and continues the search. Without an unclear
 * criterion, for example after the conversation was reopened, the text is treated as a new
 * question.
 */
export function handleClarification(conversation: Conversation, input: UserInput) {
  const { clarifications: searchCriteria, text: answer } = input;
  const unclearCriterion = findUnclearCriterion(searchCriteria);
  if (!unclearCriterion) return handlePatientQuestion(conversation, input);
  // The answer counts as valid without another check, or the same question could repeat endlessly.
  // `createSearchFilters` later ignores a date or list item that it can't resolve. The input's own
  // criteria aren't changed, so a retry starts from the same state.
  const updatedCriteria = searchCriteria.map((criterion) =>
    criterion === unclearCriterion ? { ...criterion, value: answer, valid: true } : criterion,
  );
  return searchOrClarify(conversation, updatedCriteria);
}

const findUnclearCriterion = (criteria: SearchCriterion[]) => criteria.find(({ valid: isClear }) => !isClear);

/**
 * Asks about the first unclear criterion, or searches if there is none. If the date and the HMO
 * are both unclear, the date's answer leads back here, the HMO is asked about next, and the answer
 * to that starts the search.
 */
async function searchOrClarify(conversation: Conversation, criteria: SearchCriterion[]) {
  const unclearCriterion = findUnclearCriterion(criteria);
  if (!unclearCriterion) {
    const filters = createSearchFilters(criteria, getSession().searchFilter);
    const searchId = idMaker(createSearchKey(filters));
    return recommendDoctors(conversation, { searchId, filters, introduction: filteredResultsCopy(filters) });
  }
  // The question is created before the criteria and the step are saved. If fetching suggestions
  // fails, the conversation therefore isn't left waiting for an answer to a question that was
  // never shown.
  const question = await conversation.waitFor(createClarifyingQuestion(unclearCriterion));
  // When the patient has answered the question, `handleClarification` continues the search.
  searchToClarify.criteria = criteria;
  conversation.setStep(Steps.CLARIFY_FILTERS);
  await conversation.addMessagesAfterDelay(question);
}

async function createClarifyingQuestion({ key, value }: SearchCriterion): Promise<ChatMessage> {
  if (key === 'appointmentdate') return createDateQuestion(value);
  // Criteria with unknown keys don't get this far, because `parseCriteria` marks them as valid.
  const itemFilter = findItemFilter(key);
  // Only the date and the time have no list, and the date was handled above.
  const isTime = !itemFilter;
  if (isTime) {
    const timeText = 'To provide you with wider options, please choose a time preference:';
    // The capitalised choice works as an answer because `createSearchFilters` converts the time to
    // lower case.
    return createQuestion(timeText, { choices: ['Morning', 'Noon', 'Evening'] });
  }

  const { filterName, title } = itemFilter;
  /** Creates a button that opens the list of the filter, such as all hospitals, and searches it for `searchString`. */
  const createListChoice = ({ name, searchString }: { name: string; searchString: string }): AdditionalChoice => ({
    name,
    action: { kind: 'OTHER_FILTER', dataType: `doctorSearch_${filterName}`, title, searchString },
  });
  const suggestions = await fetchSuggestions(filterName, value);
  // Without suggestions, the button opens the whole list, since searching it for the unknown value
  // would be of little use.
  if (!suggestions.length) {
    const wholeListChoice = createListChoice({ name: title, searchString: '' });
    return createQuestion(BOT_MESSAGES.UNKNOWN_FILTER(value), { additionalChoices: [wholeListChoice] });
  }
  const otherChoice = createListChoice({ name: 'Others (please specify)', searchString: value });
  return createQuestion(BOT_MESSAGES.CLARIFY_FILTERS(value), {
    choices: suggestions.slice(0, maxSuggestions),
    additionalChoices: [otherChoice],
  });
}

function createDateQuestion(unclearDate: string): ChatMessage {
  const calendarChoice: AdditionalChoice = { name: 'Choose Date', action: { kind: 'SELECT_DATE' } };
  // On Wednesday, March 5, 2025, "next friday" gives March 14, 2025: five days to the next Monday
  // and four more to the Friday. The suggestion has the chat's date format, so it can be parsed
  // again when the patient picks it.
  const suggestedDate = clarifyDate(unclearDate);
  if (!suggestedDate) {
    const dateText = 'To provide you with accurate suggestions, please specify your preferred appointment date';
    return createQuestion(dateText, { additionalChoices: [calendarChoice] });
  }
  const confirmationText = `Just to make sure, when you mention '${unclearDate}', do you mean:`;
  return createQuestion(confirmationText, { choices: [suggestedDate], additionalChoices: [calendarChoice] });
}

async function fetchSuggestions(listName: string, searchText: string): Promise<string[]> {
  const matches = await getReferenceDataMatch(searchText).catch((failure?: DirectoryError) => {
    // Finding nothing is a normal outcome and gives an empty list. Other failures are passed on,
    // so that they aren't mistaken for a lack of suggestions.
    const hasNoMatch = failure?.statusCode === STATUS_CODES.RECORD_NOT_FOUND;
    if (hasNoMatch) return [];
    throw failure;
  });
  // The matches are grouped by list, and only the group of the requested filter is used, such as
  // "doctor-hospitals".
  const listMatch = matches.find(({ category }) => category === `doctor-${listName}`);
  const items = listMatch?.values ?? [];
  const names = items.map((item) => (typeof item === 'string' ? item : item.name));
  return names.filter((name) => name !== undefined);
}

/**
 * Prefers doctors with at least one clinic that has `OnlinePaywallEnabled`, and keeps the order of
 * the results. If two of five doctors qualify, just those two are returned, without filling up to
 * three. If none qualifies, the first three results are used.
 */
function selectDoctors(searchResults: DoctorSearchResult[]): DoctorSearchResult[] {
  const doctorsWithOnlinePayment = searchResults.filter(({ _source: doctor }) =>
    doctor.clinics?.some((clinic) => clinic.OnlinePaywallEnabled),
  );
  const preferredDoctors = doctorsWithOnlinePayment.length ? doctorsWithOnlinePayment : searchResults;
  return preferredDoctors.slice(0, maxRecommendedDoctors);
}

async function searchDoctors(filters: BookingFilters) {
  await ensureServerTime();
  return fetchSearchPage(filters);
}

/**
 * `searchId` ties together the saved filters, the saved doctors and the message bubble that shows
 * them.
 */
type DoctorSearch = {
  searchId: string;
  filters: BookingFilters;
  introduction: string;
  showsTypingBubbleImmediately?: boolean;
};

async function recommendDoctors(conversation: Conversation, doctorSearch: DoctorSearch) {
  const { searchId, filters, introduction, showsTypingBubbleImmediately } = doctorSearch;
  // The filters are saved before the search runs, so the next search can take over their specialty
  // even if this one finds nobody.
  conversation.dispatchIfSessionActive(
    SearchBot.setSearchFilter(filters),
    SearchBot.addDoctorSearchFilters({ id: searchId, filters }),
  );
  const request = searchDoctors(filters);
  const { data: searchResponse } = await conversation.waitFor(request, { showsTypingBubbleImmediately });
  const doctors = selectDoctors(searchResponse.results.hits);
  // The criteria are settled once the search has succeeded. Left in place, they would be attached
  // to the patient's next message.
  searchToClarify.criteria = [];
  conversation.setStep(Steps.DOCTOR_RECOMMENDATION);
  // The step is already set at this point, so the patient can adjust the request in a new message
  // even when no doctor was found.
  if (!doctors.length) {
    const browseChoice: AdditionalChoice = { name: 'Browse Doctors', action: { kind: 'BROWSE_DOCTORS' } };
    return conversation.addMessagesAfterDelay(createQuestion(noDoctorsText, { additionalChoices: [browseChoice] }));
  }

  // The doctors must be in the store before the bubble below is added, because the bubble carries
  // only the search id.
  conversation.dispatchIfSessionActive(
    SearchBot.addDoctorRecommendations({ id: searchId, doctors }),
    SearchBot.setLastValidFilterID(searchId),
  );
  conversation.addMessages(
    createBotMessage(introduction),
    createBotMessage('', BubbleType.DOCTOR_RECOMMENDATION, { id: searchId }),
    createQuestion(BOT_MESSAGES.ASK_ASSISTANT, {
      choices: ['End Conversation'],
      additionalChoices: [createFocusInputButton('I need help with...')],
    }),
  );
  // The chatbot needs the details of the doctors to answer the patient's questions about them.
  const doctorsSummary = generateDoctorsSummary(doctors);
  // This request isn't awaited, so it doesn't hold up the reply. Its failure is handled here,
  // because the doctors are already on screen and a retry message would repeat the whole search.
  SearchBotService.informAssistant(conversation.sessionID, { systeminput: doctorsSummary }).catch(() => {
    if (conversation.isSessionActive) showErrorSnackbar();
  });
}
