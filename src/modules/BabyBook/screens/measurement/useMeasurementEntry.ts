import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useModalController } from '@/core/modalStack/contexts';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { useConfirmLeaveOnceSaved } from '@/core/navigation/useConfirmLeaveOnceSaved';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { retryWithTimeout } from '@/core/reading/retry';
import { showSuccess } from '@/core/snackbar/showMessage';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useBabies, useCurrentToken } from '@/modules/healthRecords/babies/useBabies';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import { findEntryOfDay } from '@/modules/healthRecords/growth/parentEntries';
import type { ChartType } from '@/modules/healthRecords/growth/types';
import { BabyBookService } from '@/modules/healthRecords/service';

import { discardChangesModal } from '../../components/RestoreItemsModal';
import { dayDistance } from '../../growth/chartTypes';
import { tellFailure } from '../../messages';
import { deleteEntryModal } from './DeleteGrowthDataEntry';
import { bodyOf, changedMeasures, type Entry, entryOf, replacedBy, sentDay, validateHeightWeight } from './entry';
import { replaceEntryModal } from './ReplaceGrowthDataEntry';

export function useMeasurementEntry({ chartType = 'height', item }: RouteParams['profile/growthdatainput'] = {}) {
  const navigation = useNavigation();
  const route = useRoute();
  const modals = useModalController();
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  const hasNote = useFeatureFlagSelector((flags) => flags.app_vxbabybook_AB);
  const { selectedBaby, selectedBabyToken } = useSelectedBaby();
  const [opened] = useState(selectedBaby);
  const baby = useBabies().babiesObj[opened?.token ?? ''] ?? opened;
  const token = baby?.token ?? '';
  const stored = entryOf(chartType, item);
  const [entry, setEntry] = useState(stored);
  const changed = changedMeasures(entry, stored);
  const isChanged = item ? changed.length > 0 || entry.day !== stored.day : Object.values(entry).some(Boolean);

  // A notification may choose another baby meanwhile.
  useGoBackWhenEmpty(useCurrentToken(selectedBabyToken) !== token);

  async function finish(kind: ChartType) {
    if (!(await waitForFocus(route))) return;
    const routes = navigation.getState()?.routes ?? [];
    const beneath: OpenRoute<{ type: ChartType; chartType: ChartType }> | undefined =
      routes[routes.findIndex(({ key }) => key === route.key) - 1];
    returnTo(beneath, { type: kind, chartType: kind });
    const message = `${item ? 'Changes' : 'Measurements'} have been saved.`;
    showSuccess(message, { pointerEvents: 'auto', fallbackToRoot: true });
  }

  function log(event: string, more?: object) {
    const date = entry.day ? new Date(`${entry.day}T00:00:00`).toISOString() : undefined;
    babyBookEventLogger(event, { ...generateAnalyticsBabyParams(), date, status: dayDistance(date), ...more });
  }

  async function send(request: Promise<unknown>) {
    const [only, another] = changed;
    await request.then(() => finish(only && !another ? only : chartType), tellFailure);
    log('growth_save', item ? { name: null, type: 'update' } : { name: hasNote ? 'A' : 'B', type: 'insert' });
  }

  async function save() {
    const reading = retryWithTimeout(() => BabyBookService.getPatientGrowthData(token));
    const entries = await reading.catch(() => undefined);
    // Told as when the entry itself fails.
    if (!entries) return send(reading);
    const known = item && findEntryOfDay(entries, sentDay(stored.day));
    // The other parent may have deleted it, or the record into which the clinic merged this one lacks it: it is new then.
    const body = bodyOf(entry, known ? stored : entryOf(chartType), known);
    const write = () => send(BabyBookService.setPatientGrowthData({ token, ...body }));
    const measures = replacedBy(body, entries);
    if (!measures.length) return write();
    const day = toInstant(entry.day).format(dateFormatShortMonth);
    modals.push(replaceEntryModal, { params: { day, measures }, options: { primaryAction: () => run(write) } });
  }

  async function remove() {
    const request = BabyBookService.deletePatientGrowthData({ token, date: sentDay(stored.day) });
    await request.then(() => finish(chartType), tellFailure);
    log('growth_delete');
  }

  const [run, busy] = useAsyncAction((action: () => Promise<void>) => action());
  usePreventLeaving(busy);

  function ask(primaryAction: () => void) {
    if (isChanged) modals.push(discardChangesModal, { options: { primaryAction } });
    return isChanged;
  }
  const leave = () => void (ask(navigation.goBack) || navigation.goBack());
  useBackKey(leave, isChanged);
  useConfirmLeaveOnceSaved(busy, ask);

  return {
    baby,
    entry,
    change: (fields: Partial<Entry>) => setEntry((known) => ({ ...known, ...fields })),
    showsNote: hasNote && !item,
    canSave: isChanged && !!entry.day && validateHeightWeight(entry.height, entry.weight),
    busy,
    save: () => run(save),
    askToDelete: () => modals.push(deleteEntryModal, { options: { primaryAction: () => run(remove) } }),
    leave,
  };
}
