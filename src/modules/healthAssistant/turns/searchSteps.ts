import { ensureServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { STATUS_CODES } from '@/modules/directory/constants';
import { fetchSearchPage } from '@/modules/directory/search/fetchSearchPage';
import { type DirectoryRefusal, getReferenceDataMatch } from '@/modules/directory/service';
import type { BookingFilters, PreparedHit } from '@/modules/directory/types';

import { BOT_MESSAGES, BubbleType, BotQuestionSequence as Steps } from '../constants';
import { createBotMessage, createQuestion, toInput } from '../messages';
import { SearchBotService } from '../service';
import { showErrorSnackbar } from '../showErrorSnackbar';
import { SearchBot } from '../slice';
import type { AdditionalChoice, SearchArgument } from '../types';
import { argumentsOf, clarifyDate, filtersOf, idMaker, listOfCriterion, type SearchKey, searchKeyOf } from './criteria';
import { filteredResultsCopy, generateDoctorsSummary } from './doctorTexts';
import { onSessionEnd } from './ending';
import { storedSession, type Turn } from './Turn';

/** The criteria that are being asked about. They aren't saved: a reopened chat takes the answer as a free question. */
export const clarifying = { list: [] as SearchArgument[] };

const notUnderstood =
  "I'm sorry, I didn't quite catch that. Could you please rephrase or provide more context? I can help in matters of health, hospitals, locations, and HMOs! ☺\uFE0F";
const nobodyFound =
  "I'm sorry, but it seems we don't have any doctors that match your specific request at the moment. Please feel free to provide more details or consider adjusting your criteria, and we'll do our best to assist you.";

export async function chooseSpecialty(turn: Turn) {
  const { specialty } = turn.input;
  const item = store.getState().Booking['doctor-specializations'].find(({ name }) => name === specialty);
  if (!item) return;
  const filters = { ...storedSession().searchFilter, specializations: [item] };
  await recommendDoctors(turn, { specialty }, filters, BOT_MESSAGES.DOCTOR_RECOMMENDATION(item.name));
}

export async function askAssistant(turn: Turn) {
  await turn.waitForLists();
  const { response } = await turn.waitFor(
    SearchBotService.askAssistant(turn.sessionID, { userinput: turn.input.text }),
  );
  // Another question's answer may have asked for a choice meanwhile, which hides the field.
  turn.goTo(Steps.DOCTOR_RECOMMENDATION);
  if (response.message) await turn.say(createBotMessage(response.message));
  else if (response.notvalid) await turn.say(createBotMessage(notUnderstood));
  else if (response.endsession) onSessionEnd();
  else if (response.searcharguments) await searchOrClarify(turn, argumentsOf(response.searcharguments));
}

export function takeClarification(turn: Turn) {
  const { clarifications, text } = turn.input;
  const asked = clarifications.find(({ valid }) => !valid);
  if (!asked) return askAssistant(turn);
  const answered = clarifications.map((one) => (one === asked ? { ...one, value: text, valid: true } : one));
  return searchOrClarify(turn, answered);
}

async function searchOrClarify(turn: Turn, criteria: SearchArgument[]) {
  const unclear = criteria.find(({ valid }) => !valid);
  if (!unclear) {
    const filters = filtersOf(criteria, storedSession().searchFilter);
    return recommendDoctors(turn, searchKeyOf(filters), filters, filteredResultsCopy(filters));
  }
  const question = await turn.waitFor(questionAbout(unclear));
  clarifying.list = criteria;
  turn.goTo(Steps.CLARIFY_FILTERS);
  await turn.say(question);
}

const chooseDate: AdditionalChoice = { name: 'Choose Date', action: { kind: 'SELECT_DATE' } };

async function questionAbout({ key, value }: SearchArgument) {
  if (key === 'appointmentdate') {
    const day = clarifyDate(value);
    if (day) return createQuestion(`Just to make sure, when you mention '${value}', do you mean:`, [day], chooseDate);
    const request = 'To provide you with accurate suggestions, please specify your preferred appointment date';
    return createQuestion(request, [], chooseDate);
  }
  const list = listOfCriterion(key);
  if (!list) {
    const request = 'To provide you with wider options, please choose a time preference:';
    return createQuestion(request, ['Morning', 'Noon', 'Evening']);
  }
  const matches = await getReferenceDataMatch(value).catch((failure?: DirectoryRefusal) =>
    failure?.statusCode === STATUS_CODES.RECORD_NOT_FOUND ? [] : Promise.reject(),
  );
  const { values = [] } = matches.find(({ category }) => category === `doctor-${list.filter}`) ?? {};
  const names = values.flatMap((one) => (typeof one === 'string' ? one : (one.name ?? [])));
  const wholeList = { kind: 'OTHER_FILTER', dataType: `doctorSearch_${list.filter}`, title: list.title } as const;
  if (!names.length) {
    return createQuestion(BOT_MESSAGES.UNKNOWN_FILTER(value), [], {
      name: list.title,
      action: { ...wholeList, searchString: '' },
    });
  }
  return createQuestion(BOT_MESSAGES.CLARIFY_FILTERS(value), names.slice(0, 3), {
    name: 'Others (please specify)',
    action: { ...wholeList, searchString: value },
  });
}

/** Three at most, and only those who can be paid online where there are any. */
function doctorsToShow(hits: PreparedHit[]): PreparedHit[] {
  const payable = hits.filter(({ _source }) => _source.clinics?.some((clinic) => clinic.OnlinePaywallEnabled));
  return (payable.length ? payable : hits).slice(0, 3);
}

async function recommendDoctors(turn: Turn, key: SearchKey, filters: BookingFilters, lead: string) {
  const id = idMaker(key);
  turn.dispatch(SearchBot.setSearchFilter(filters), SearchBot.addDoctorSearchFilters({ id, filters }));
  const search = async () => {
    await ensureServerTime();
    return fetchSearchPage(filters);
  };
  const found = await turn.waitFor(search(), { typesAtOnce: turn.input.step === Steps.RECOMMENDATION });
  const doctors = doctorsToShow(found.data.results.hits);
  clarifying.list = [];
  turn.goTo(Steps.DOCTOR_RECOMMENDATION);
  if (!doctors.length) {
    return turn.say(createQuestion(nobodyFound, [], { name: 'Browse Doctors', action: { kind: 'BROWSE_DOCTORS' } }));
  }
  turn.dispatch(SearchBot.addDoctorRecommendations({ id, doctors }), SearchBot.setLastValidFilterID(id));
  turn.sayNow(
    createBotMessage(lead),
    createBotMessage('', BubbleType.DOCTOR_RECOMMENDATION, { id }),
    createQuestion(BOT_MESSAGES.ASK_ASSISTANT, ['End Conversation'], toInput('I need help with...')),
  );
  SearchBotService.informAssistant(turn.sessionID, { systeminput: generateDoctorsSummary(doctors) }).catch(() => {
    if (turn.counts) showErrorSnackbar();
  });
}
