/*
 * Draws the heading of one prescription's section in the basket. The ID leads to the
 * prescription's details, and their `uploadid` leads to the stored file, which supplies the date.
 * A tap is handed to the caller through `onPress`, while a swipe is handled here.
 */
import { View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ChevronRight } from '@/components/icons/ChevronRight';
import { Text } from '@/components/text/StyledText';
import { toPhil } from '@/core/dates/philippineTime';
import { useModalController } from '@/core/modalStack/contexts';

import { SwipeToDelete } from '../../components/SwipeToDelete';
import { isSentByDoctor, useStoredFile } from '../../prescriptions/files';
import { PrescriptionThumbnail } from '../../prescriptions/PrescriptionThumbnail';
import { removePrescriptionModal } from '../../prescriptions/RemovePrescriptionModal';
import { usePrescriptionActions } from '../../prescriptions/usePrescriptionActions';
import { HeaderLine, sectionStyles } from './sectionParts';

type Props = { prescriptionID: string; onPress: () => void };

export function Header__WithPrescription({ prescriptionID, onPress }: Props) {
  const modals = useModalController();
  const { details: prescription, prescriptionName } = usePrescriptionActions(prescriptionID);
  const file = useStoredFile(prescription?.uploadid);
  // `received` wins over `datecreated`. While there is no file, or it has neither date, the whole
  // line with origin and date is left out, so `originText` never shows without a date.
  const fileDate = file?.received ?? file?.datecreated;
  const originText = isSentByDoctor(prescription) ? 'From Tessaline • Sent' : 'From Device • Uploaded';
  // The swipe deletes nothing by itself: it pushes the removal modal with this prescription's ID.
  const openRemoveModal = () => modals.push(removePrescriptionModal, { params: { prescriptionID } });

  return (
    <View>
      <SwipeToDelete onDelete={openRemoveModal}>
        <Touchable onPress={onPress} style={sectionStyles.titleRow}>
          <PrescriptionThumbnail round uploadid={prescription?.uploadid} />
          <View style={sectionStyles.texts}>
            <Text xClass="Title3">{prescriptionName}</Text>
            {!!fileDate && (
              <Text xClass="Label1">
                {originText} on {toPhil(fileDate, 'MM/DD/YYYY')}
              </Text>
            )}
          </View>
          <ChevronRight />
        </Touchable>
      </SwipeToDelete>
      <HeaderLine />
    </View>
  );
}
