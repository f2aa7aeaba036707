/*
 * Draws the picture on a file card: the laboratory's logo for a lab result from a known partner,
 * and otherwise an outlined icon on a tinted, rounded square. The kind of the file selects the
 * icon and its default color, which the props can override.
 */
import DocumentIcon from '@tabler/icons/outline/file-description.svg';
import LabRequestIcon from '@tabler/icons/outline/flask.svg';
import PaperclipIcon from '@tabler/icons/outline/paperclip.svg';
import PrescriptionIcon from '@tabler/icons/outline/prescription.svg';
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { type Logo, partnerImages } from '@/modules/orders/partners/logos';

import { FILECARD_TYPES, getFileKind, PageTypes } from '../kinds';

export const IconDimensions = { small: { width: 36, height: 36 }, big: { width: 48, height: 48 } };

type Props = {
  pagetype?: string;
  sourcelab?: string;
  isSmall?: boolean;
  fileCardType?: string;
  /** The background color. */
  specialFillColor?: string;
  color?: string;
  width?: number;
  height?: number;
};

const { primary, crimson, purple } = Theme.Colors.brand;

type IconType = ReturnType<typeof getFileKind>['icon'];

/**
 * The `Record` type makes the compiler demand an entry here for every icon name that `getFileKind`
 * can return.
 */
const defaultIcons: Record<IconType, { DefaultIcon: Logo; defaultColor: string }> = {
  document: { DefaultIcon: DocumentIcon, defaultColor: purple },
  labRequest: { DefaultIcon: LabRequestIcon, defaultColor: crimson },
  prescription: { DefaultIcon: PrescriptionIcon, defaultColor: primary },
};

/**
 * A background of 36 by 36 gets an icon of 25.2 by 25.2, which leaves a margin on all sides.
 */
const iconScale = 0.7;
/**
 * This is the alpha part of a hex color: 1A is 26 of 255, or about 10%. It is appended to the
 * color, so the default colors must have the form #RRGGBB.
 */
const tenPercentOpacity = '1A';

export function FileCardIcon(props: Props) {
  const { pagetype, sourcelab = '' } = props;
  // `isSmall` sets the size of a logo. `width` and `height` set the size of any other icon.
  const logoSize = props.isSmall ? IconDimensions.small : IconDimensions.big;
  const { width = 36, height = 36 } = props;

  // A lab result from a laboratory without a logo gives undefined here and continues with the
  // normal icon.
  const LabLogo = pagetype === PageTypes.__labresults ? partnerImages[sourcelab] : undefined;
  if (LabLogo) return <LabLogo aria-hidden {...logoSize} />;

  const iconType = getFileKind(pagetype).icon;
  const { DefaultIcon, defaultColor } = defaultIcons[iconType];
  // The paperclip replaces the icon of a document only. An uploaded prescription or lab request
  // keeps the icon of its kind.
  const isUploadedDocument = iconType === 'document' && props.fileCardType === FILECARD_TYPES.uploaded;
  const Icon = isUploadedDocument ? PaperclipIcon : DefaultIcon;
  const backgroundColor = props.specialFillColor ?? `${defaultColor}${tenPercentOpacity}`;
  return (
    <View aria-hidden style={[styles.background, { width, height, backgroundColor }]}>
      <Icon
        width={width * iconScale}
        height={height * iconScale}
        color={props.color ?? defaultColor}
        strokeWidth={1.6}
      />
    </View>
  );
}

const styles = StyleSheet.create({ background: { borderRadius: 8, alignItems: 'center', justifyContent: 'center' } });
