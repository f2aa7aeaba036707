/*
 * Derives the bookable clinics from the form's answers, holds the selected clinic and date, and
 * exchanges dates with the date picker screen. Data flows from the form through `listClinics` to
 * the derived values, and back into the form through `saveSelection`, the single place that
 * writes. An initial selection is made by a delayed effect whenever the listing ID changes, and
 * `isReady` turns true once the stored value carries that ID. Presses and picker results then
 * update the same value.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useRef } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { useTimer } from '@/core/hooks/useTimer';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { isPast } from '@/modules/selectors/calendar/days';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';

import { findClinic, isOnline } from '../formData';
import type { BookingItemProps, ClinicID, PreferredTimes } from '../types';
import { getListingID, isSchedCompatible, type ListedClinic, listClinics } from './clinicListing';

/**
 * The delay starts after running interactions have ended, so the selection doesn't compete with
 * them.
 */
const INITIAL_SELECTION_DELAY_MS = 400;
/**
 * Leaves time for the fields that follow to render before the form scrolls to its end.
 */
const SCROLL_DELAY_MS = 200;

/**
 * A null `clinicID` or `date` means that this part is still to be chosen. Both can be null at
 * once.
 */
type NewSelection = { clinicID: ClinicID | null; date: string | null; preferredTimes?: PreferredTimes };
type DatePickerResult = { selectedDate?: string; extraInfo?: PreferredTimes };

/**
 * Manages the selected clinic and date. Each combination of consultation type and health card keeps its own selection.
 */
export function useClinicSelection(props: BookingItemProps<'clinicVisit'>) {
  const { item, formData, sharedData, getFormData, scrollRef } = props;
  const { doctor, inviteData } = sharedData;
  const navigation = useNavigation();
  const confirm = useConfirm();
  const initialSelectionTimer = useTimer();
  const scrollTimer = useTimer();

  const listingID = getListingID(formData);
  const isOnlineConsultation = isOnline(formData);
  const healthCard = formData.healthCard.value ?? '';
  // An invite switches off the provider behaviour, which also affects the weekdays: online clinics
  // then share the doctor's weekdays instead of using their own.
  const isProvider = Boolean(doctor?.provider && !inviteData);
  const clinics = useMemo(
    () => listClinics({ isOnlineConsultation, healthCard, isProvider }, sharedData),
    [isOnlineConsultation, healthCard, isProvider, sharedData],
  );
  const availableClinics = clinics.filter(({ isAvailable }) => isAvailable);
  // Undefined if the stored clinic isn't in the list or doesn't accept the health card, even
  // though its ID is still in the form.
  const selectedClinic = findClinic(availableClinics, item.value?.selectedClinic);
  const selectedDate = item.value?.selectedDate || null;
  const previousSelection = item.clinicSelection?.[listingID];
  // The template literal must match the key used in `saveSelection`. A null clinic gives the key
  // "null", under which a date without a clinic is kept.
  const getPreviousDate = (clinicID: ClinicID | null) => previousSelection?.dates[`${clinicID}`] ?? null;

  function saveSelection({ clinicID, date, preferredTimes }: NewSelection) {
    // Reads the latest form data, since this function may run from a timer or after the
    // confirmation dialog. Merging into the rendered `item` could then drop a newer entry.
    const { clinicSelection, extraInfo } = getFormData().clinicVisit;
    // Replaces one clinic's date and keeps the others. With dates `{ 7: null }` and a new date for
    // clinic 9, the result holds entries for both 7 and 9.
    const dates = { ...clinicSelection?.[listingID]?.dates, [`${clinicID}`]: date };
    const updateItem = props.setValue(props.targetData, item.id);
    updateItem(
      { listingID, selectedClinic: clinicID, selectedDate: date },
      {
        clinicSelection: { ...clinicSelection, [listingID]: { clinic: clinicID, dates } },
        extraInfo: { ...extraInfo, ...preferredTimes },
      },
    );
    scrollTimer.start(SCROLL_DELAY_MS, () => scrollRef?.current?.scrollToEnd({ animated: true }));
  }

  // This ref is empty after the clinic list has changed. The prefilled clinic and date then no longer apply.
  const initialListingIDRef = useRef<string | undefined>(listingID);
  // Updated during render, so the value is settled before the delayed selection reads it. It isn't
  // set again if the patient returns to the initial list; the saved selection of that list is used
  // instead.
  if (initialListingIDRef.current !== listingID) initialListingIDRef.current = undefined;

  // Chooses between a prefilled selection and the remembered one. A prefilled clinic that accepts
  // the card is kept, and its date is kept if the clinic can be booked then. If the clinic doesn't
  // accept the card, the sole available clinic or none is saved, without a date.
  const selectInitially = useEffectEvent(() => {
    // Stops if this list already has a saved selection, for example after the form is mounted
    // again with a filled value.
    if (item.value?.listingID === listingID) return;
    const onlyClinicID = availableClinics.length === 1 ? (availableClinics[0]?.clinicid ?? null) : null;
    const hasSelection = item.value?.selectedClinic != null || Boolean(selectedDate);
    // A listing ID contains at least the separator `___`, so it is never an empty string and this
    // test fails only for the cleared ref.
    const isInitialList = Boolean(initialListingIDRef.current);
    const isSelectionPrefilled = isInitialList && hasSelection;
    if (!isSelectionPrefilled) {
      // With several available clinics and nothing remembered, this saves null for both parts. The
      // save still matters, because it sets `listingID` and so makes `isReady` true.
      const clinicID = onlyClinicID ?? previousSelection?.clinic ?? null;
      return saveSelection({ clinicID, date: getPreviousDate(clinicID) });
    }
    if (!selectedClinic) return saveSelection({ clinicID: onlyClinicID, date: null });
    const isDateValid = selectedDate && isSchedCompatible(selectedDate, selectedClinic);
    saveSelection({ clinicID: selectedClinic.clinicid, date: isDateValid ? selectedDate : null });
  });
  useEffect(() => {
    // Stops the timer of the previous list. Otherwise it could fire while the form still waits for
    // interactions to end.
    initialSelectionTimer.stop();
    return runAfterInteractions(() => initialSelectionTimer.start(INITIAL_SELECTION_DELAY_MS, () => selectInitially()));
  }, [listingID, initialSelectionTimer]);

  // The picker returns a date but no clinic, so the date is saved for the clinic selected at
  // present, or for none.
  const datePickerRequest = useReturnTarget<DatePickerResult>('FormComponent/RenderItem__ClinicVisit', (result) =>
    saveSelection({
      clinicID: selectedClinic?.clinicid ?? null,
      date: result.selectedDate ?? null,
      preferredTimes: result.extraInfo,
    }),
  );

  async function changeClinic(newClinic: ListedClinic) {
    const clinicID = newClinic.clinicid;
    if (clinicID === selectedClinic?.clinicid) return;
    // Without a selected date or clinic there is nothing to lose, so no confirmation is needed.
    const canKeepDate = !selectedDate || !selectedClinic || isSchedCompatible(selectedDate, newClinic);
    // A date already selected wins over the one remembered for the new clinic.
    if (canKeepDate) return saveSelection({ clinicID, date: selectedDate ?? getPreviousDate(clinicID) });

    const pressedButton = await confirm({
      heading: 'Are you sure you want to change your clinic?',
      subheading: 'If you choose to change your clinic, you will have to select a new schedule.',
      primaryActionTitle: 'Yes, Continue',
      secondaryActionTitle: 'No, Back',
    });
    // Only the primary button goes ahead. The date is cleared because the new clinic can't be
    // booked on it.
    if (pressedButton === 'PRIMARY') saveSelection({ clinicID, date: null });
  }

  // Takes the clinic whose dates are to be shown, which needs no prior selection. `extraInfo` is
  // copied so that the picker starts from the preferred times entered before.
  function openDatePicker({ allowedDaysObj, blockedDates, ...clinic }: ListedClinic) {
    navigation.navigate(
      Selectors.DateTimePicker,
      {
        ...datePickerRequest,
        __modifier: 'BookingAppointment',
        selectedDate: selectedDate && !isPast(selectedDate) ? selectedDate : undefined,
        allowedDaysObj,
        blockedDates,
        customTextProps: { numberOfLines: 3, xClass: ['Title1', 'textCenter'] },
        data: { ...clinic, isProvider },
        sectionTitle__date: clinic.name,
        hasInviteData: Boolean(inviteData),
        hasPreferredTime: Boolean(inviteData?.preferredtime),
        originalInviteData: inviteData,
        extraInfo: { ...item.extraInfo },
      },
      { pop: true },
    );
  }

  return {
    /** False for a moment after the form has opened or `listingID` has changed. */
    isReady: item.value?.listingID === listingID,
    isOnlineConsultation,
    isProvider,
    clinics,
    availableClinics,
    selectedClinic,
    selectedDate,
    changeClinic,
    openDatePicker,
  };
}
