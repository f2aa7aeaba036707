import FileDrawing from '@tabler/icons/outline/file-description.svg';
import LabRequestDrawing from '@tabler/icons/outline/flask.svg';
import PaperClip from '@tabler/icons/outline/paperclip.svg';
import PrescriptionDrawing from '@tabler/icons/outline/prescription.svg';
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { partnerCodeMapper } from '@/modules/orders/partners/constants';
import { type Logo, partnerImages } from '@/modules/orders/partners/logos';

import { FILECARD_TYPES, getFileKind, PageTypes } from '../kinds';

export const IconDimensions = { small: { width: 36, height: 36 }, big: { width: 48, height: 48 } };

type Props = {
  pagetype?: string;
  sourcelab?: string;
  isSmall?: boolean;
  fileCardType?: string;
  /** Of the tile behind the drawing. */
  specialFillColor?: string;
  color?: string;
  width?: number;
  height?: number;
};

const { primary, crimson, purple } = Theme.Colors.brand;

const drawings: Record<ReturnType<typeof getFileKind>['drawing'], [Logo, color: string]> = {
  document: [FileDrawing, purple],
  labRequest: [LabRequestDrawing, crimson],
  prescription: [PrescriptionDrawing, primary],
};

/** What kind of file it is, or which laboratory it comes from. */
export function FileCardIcon(props: Props) {
  const { pagetype, sourcelab = '', width = 36, height = 36 } = props;
  const LabLogo = pagetype === PageTypes.__labresults && partnerImages[partnerCodeMapper[sourcelab] ?? sourcelab];
  if (LabLogo) return <LabLogo aria-hidden {...IconDimensions[props.isSmall ? 'small' : 'big']} />;

  const { drawing } = getFileKind(pagetype);
  const [usual, color] = drawings[drawing];
  const Drawing = drawing === 'document' && props.fileCardType === FILECARD_TYPES.uploaded ? PaperClip : usual;
  const backgroundColor = props.specialFillColor ?? `${color}1A`;
  return (
    <View aria-hidden style={[styles.tile, { width, height, backgroundColor }]}>
      <Drawing width={width * 0.7} height={height * 0.7} color={props.color ?? color} strokeWidth={1.6} />
    </View>
  );
}

const styles = StyleSheet.create({ tile: { borderRadius: 8, alignItems: 'center', justifyContent: 'center' } });
