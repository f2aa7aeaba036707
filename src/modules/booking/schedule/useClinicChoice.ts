/*
 * Works out which clinics can be chosen, stores the chosen clinic and day, and opens the date
 * picker. After a pause, `setUp` fills in a choice for the current listing; later changes come
 * from `changeClinic` or from the picker's result. All of them write through `store`, which also
 * remembers the choice under its listing ID. Returning to an earlier combination of consultation
 * type and card can therefore restore what was chosen there.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useRef } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { useTimer } from '@/core/hooks/useTimer';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { isPast } from '@/modules/selectors/calendar/days';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';

import { findClinic, isOnline } from '../answers';
import type { BookingItemProps, ClinicID, PreferredTimes } from '../types';
import { isSchedCompatible, type ListedClinic, listClinics, listingIDOf } from './clinicListing';

/**
 * Counted from the moment the interactions have finished, not from the render.
 */
const SETUP_PAUSE = 400;
const SCROLL_PAUSE = 200;

type PickedTime = { selectedDate?: string; extraInfo?: PreferredTimes };

/** Keeps the chosen clinic and day, and what they were under each other kind of consultation and card. */
export function useClinicChoice(props: BookingItemProps<'clinicVisit'>) {
  const { item, formData, sharedData, getFormData, scrollRef } = props;
  const { doctor, inviteData } = sharedData;
  const navigation = useNavigation();
  const ask = useConfirm();
  const [setUpTimer, scrollTimer] = [useTimer(), useTimer()];

  const listingID = listingIDOf(formData);
  const [online, card] = [isOnline(formData), formData.healthCard.value ?? ''];
  // With invite data present, the doctor is not treated as a provider, whatever `doctor.provider`
  // says.
  const isProvider = Boolean(doctor?.provider && !inviteData);
  const clinics = useMemo(
    () => listClinics({ online, card, isProvider }, sharedData),
    [online, card, isProvider, sharedData],
  );
  const allowed = clinics.filter(({ isAvailable }) => isAvailable);
  // Searches the allowed clinics only, so a stored clinic that doesn't accept the card counts as
  // no clinic.
  const clinic = findClinic(allowed, item.value?.selectedClinic);
  const day = item.value?.selectedDate || null;
  const remembered = item.clinicSelection?.[listingID];

  // Writes the current choice and the memory in one update. It reads `getFormData()` and not the
  // rendered `item`, because it can run after a timer or an awaited dialog, when the rendered data
  // may be outdated. The spreads keep other listings, other clinics' days and earlier preferred
  // times.
  function store(selectedClinic: ClinicID | null, selectedDate: string | null, times?: PreferredTimes) {
    const { clinicSelection, extraInfo } = getFormData().clinicVisit;
    // Without a clinic the key is the text "null", so a day chosen before any clinic is remembered
    // too.
    const dates = { ...clinicSelection?.[listingID]?.dates, [`${selectedClinic}`]: selectedDate };
    props.setValue(props.targetData, item.id)(
      { listingID, selectedClinic, selectedDate },
      {
        clinicSelection: { ...clinicSelection, [listingID]: { clinic: selectedClinic, dates } },
        extraInfo: { ...extraInfo, ...times },
      },
    );
    scrollTimer.start(SCROLL_PAUSE, () => scrollRef?.current?.scrollToEnd({ animated: true }));
  }

  const firstListing = useRef<string | undefined>(listingID);
  // Works as a one-way switch: once the listing has changed, the ref stays undefined, even if the
  // first listing comes back.
  if (firstListing.current !== listingID) firstListing.current = undefined;

  const setUp = useEffectEvent(() => {
    // A value that already belongs to this listing is left alone, so nothing is overwritten.
    if (item.value?.listingID === listingID) return;
    const only = allowed.length === 1 ? allowed[0]?.clinicid : undefined;
    // A preset counts if it has a clinic or just a day, but only while the first listing is still
    // shown.
    const isPreset = firstListing.current && (item.value?.selectedClinic != null || day);
    if (!isPreset) {
      // A sole allowed clinic takes precedence over the remembered one.
      const last = only ?? remembered?.clinic ?? null;
      store(last, remembered?.dates[`${last}`] ?? null);
    } else if (clinic) store(clinic.clinicid, day && isSchedCompatible(day, clinic) ? day : null);
    else store(only ?? null, null);
  });
  // Each listing is set up anew.
  useEffect(() => {
    // Cancels a set-up that is still waiting, so two quick changes of listing lead to one set-up,
    // for the latest.
    setUpTimer.stop();
    return runAfterInteractions(() => setUpTimer.start(SETUP_PAUSE, () => setUp()));
  }, [listingID, setUpTimer]);

  const request = useSelectorResult<PickedTime>(
    'FormComponent/RenderItem__ClinicVisit',
    ({ selectedDate, extraInfo }) => store(clinic?.clinicid ?? null, selectedDate ?? null, extraInfo),
  );

  // Keeps the day if the new clinic is open on it. For a chosen Friday (5) and a clinic with
  // `allowedDaysObj` `{ 1: true, 3: true }`, the patient must first confirm, and the day is then
  // cleared. Any other answer leaves everything as it was.
  async function changeClinic(next: ListedClinic) {
    if (next.clinicid === clinic?.clinicid) return;
    if (!day || !clinic || isSchedCompatible(day, next)) {
      return store(next.clinicid, day ?? remembered?.dates[next.clinicid] ?? null);
    }
    const answer = await ask({
      heading: 'Are you sure you want to change your clinic?',
      subheading: 'If you choose to change your clinic, you will have to select a new schedule.',
      primaryActionTitle: 'Yes, Continue',
      secondaryActionTitle: 'No, Back',
    });
    if (answer === 'PRIMARY') store(next.clinicid, null);
  }

  // Separates the two lookups from the clinic record because the picker gets them as params of
  // their own. A day in the past is not passed on as the preselected one.
  function pickDate({ allowedDaysObj, blockedDates, ...record }: ListedClinic) {
    navigation.navigate(
      Selectors.DateTimePicker,
      {
        ...request,
        __modifier: 'BookingAppointment',
        selectedDate: day && !isPast(day) ? day : undefined,
        allowedDaysObj,
        blockedDates,
        customTextProps: { numberOfLines: 3, xClass: ['Title1', 'textCenter'] },
        data: { ...record, isProvider },
        sectionTitle__date: record.name,
        hasInviteData: Boolean(inviteData),
        hasPreferredTime: Boolean(inviteData?.preferredtime),
        originalInviteData: inviteData,
        extraInfo: { ...item.extraInfo },
      },
      { pop: true },
    );
  }

  // Stays false until `store` has written a value for the current listing.
  const isReady = item.value?.listingID === listingID;
  return { isReady, online, isProvider, clinics, allowed, clinic, day, changeClinic, pickDate };
}
