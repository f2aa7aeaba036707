import { useEffect, useEffectEvent, useMemo } from 'react';
import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { FormComponent } from '@/modules/forms/FormComponent';
import { Language } from '@/texts/Language';

import { HealthCardOptions } from '../constants';
import { getInsurer, getScheduleType } from '../formData';
import { connectSubForms, subFormValidator } from '../subForms';
import type { BookingItemProps, LOAItems } from '../types';
import { copyCardDetails, createLOAData, getFormOrder, getSelectedLOAOption, type LOASharedData } from './loaData';
import { RenderItem__HowToGetLOA } from './RenderItem__HowToGetLOA';

const { noLOA, hasLOA, processInPerson } = HealthCardOptions;

/**
 * The fields for the health card and its letter of authorisation (LOA). There is a separate sub-form for each
 * combination of patient, health card and way to get the LOA.
 */
export function RenderItem__LOADetails(props: BookingItemProps<'loaDetails'>) {
  const { item, formData, sharedData, ref } = props;
  const { consultationDetails: existingRequest, formConfiguration } = sharedData;
  const insurer = getInsurer(formData, sharedData);
  const selectedOption = getSelectedLOAOption(formData, sharedData);
  const rules = insurer?.bookingrules?.[getScheduleType(formData)];
  const isLOAUpdate = Boolean(existingRequest);
  const loaSharedData = useMemo(
    (): LOASharedData => ({ selectedOption, rules, isLOAUpdate }),
    [selectedOption, rules, isLOAUpdate],
  );
  const order = useMemo(() => getFormOrder(loaSharedData), [loaSharedData]);

  const canRequestLOA = formConfiguration.hmo__finalCanReallyRequestLOA;
  const hasToChooseOption = canRequestLOA && selectedOption === null;
  // The keys of all sub-forms for the same patient and health card start with this text.
  const cardKeyPrefix = [formData.patientProfile.value, formData.healthCard.value, ''].join('__');
  const subFormKey = hasToChooseOption ? '' : cardKeyPrefix + [selectedOption, canRequestLOA].join('__');
  const { openSubForm, subFormProps } = connectSubForms<LOAItems>('loaDetails', props);
  const handleKeyChange = useEffectEvent((newKey: string) => {
    const subFormsOfCard = Object.entries(item.formDataByID)
      .filter(([key]) => key.startsWith(cardKeyPrefix))
      .map(([, loaItems]) => loaItems);
    openSubForm(newKey, (existingItems) => {
      const shouldRequestLOA = selectedOption === noLOA;
      const loaItems = existingItems ?? createLOAData(existingRequest, { shouldRequestLOA });
      return copyCardDetails(loaItems, { subFormsOfCard, order });
    });
  });
  useEffect(() => {
    if (subFormKey) handleKeyChange(subFormKey);
  }, [subFormKey]);

  const loaItems = item.formDataByID[subFormKey];
  const isSubFormOpen = item.value === subFormKey;
  if (!loaItems || !isSubFormOpen) return null;
  const needsInstructions = selectedOption === hasLOA || !canRequestLOA;
  const headings = getHeadings(loaSharedData, { insurerName: insurer?.name ?? '', canRequestLOA });
  return (
    <View style={{ gap: 20 }}>
      {order.length > 0 && <Headings {...headings} />}
      <FormComponent
        {...subFormProps}
        ref={ref}
        formName="LOADetails"
        targetData={subFormKey}
        data={loaItems}
        order={order}
        sharedData={loaSharedData}
        gap={10}
      />
      {needsInstructions && <RenderItem__HowToGetLOA formData={formData} sharedData={sharedData} />}
    </View>
  );
}

RenderItem__LOADetails.__validator = subFormValidator;

function getHeadings(
  { selectedOption, isLOAUpdate }: LOASharedData,
  { insurerName, canRequestLOA }: { insurerName: string; canRequestLOA: boolean },
) {
  const strings = [insurerName];
  if (selectedOption === noLOA) {
    return { heading: Language.get('txt1110', { strings }), subheading: Language.get('txt1113') };
  }
  if (selectedOption === processInPerson) {
    const heading = (
      <Text xClass="Title1">
        Fill in required details for <Text xClass={['Title1', 'purple']}>{insurerName}</Text>
      </Text>
    );
    return { heading, subheading: 'Some fields are required before you request in person' };
  }
  if (isLOAUpdate && !canRequestLOA) {
    return { heading: Language.get('txt964', { strings }), subheading: 'Complete your health card details' };
  }
  return { heading: Language.get('txt471', { strings }), subheading: Language.get('txt472') };
}
