import { View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ChevronRight } from '@/components/icons/ChevronRight';
import { Text } from '@/components/text/StyledText';
import { toPhil } from '@/core/dates/philippineTime';
import { useModalController } from '@/core/modalStack/contexts';

import { SwipeToDelete } from '../../components/SwipeToDelete';
import { getPrescriptionToken, useUploadRecord } from '../../prescriptions/files';
import { PrescriptionThumbnail } from '../../prescriptions/PrescriptionThumbnail';
import { removePrescriptionModal } from '../../prescriptions/RemovePrescriptionModal';
import { usePrescriptionActions } from '../../prescriptions/usePrescriptionActions';
import { HeaderLine, sectionStyles } from './sectionFrame';

export function Header__WithPrescription({ prescriptionID, onPress }: { prescriptionID: string; onPress: () => void }) {
  const modals = useModalController();
  const { details, prescriptionName } = usePrescriptionActions(prescriptionID);
  const record = useUploadRecord(details?.uploadid);
  const date = record?.received ?? record?.datecreated;
  const origin = getPrescriptionToken(details) ? 'From Tessaline • Sent' : 'From Device • Uploaded';
  const askToRemove = () => modals.push(removePrescriptionModal, { params: { prescriptionID } });

  return (
    <View>
      <SwipeToDelete onDelete={askToRemove}>
        <Touchable onPress={onPress} style={sectionStyles.name}>
          <PrescriptionThumbnail round uploadid={details?.uploadid} />
          <View style={sectionStyles.texts}>
            <Text xClass="Title3">{prescriptionName}</Text>
            {!!date && (
              <Text xClass="Label1">
                {origin} on {toPhil(date, 'MM/DD/YYYY')}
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
