import { StyleSheet } from 'react-native';

import { textClasses } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';
import { TitleHeaders } from '@/modules/files/titles';
import type { ConsultationFile } from '@/modules/healthRecords/schemas';
import { FileThumbnail } from '@/modules/messaging/bubbles/files/FileThumbnail';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { outlinedCard } from './styles';
import { getPreviewText } from './texts';

type Props = { file: ConsultationFile; token: string; isCompact?: boolean };

/** A document from a consultation. The compact card only shows the title, so that two cards fit side by side. */
export function ConsultationFileCard({ file, token, isCompact }: Props) {
  const { patient } = useDoctorAndPatient(token);
  const fullCardProps = { previewText: getPreviewText(file, patient), cardStyle: styles.card };
  return (
    <FileThumbnail
      shouldAlwaysUpdate
      cloudFileType="session"
      uploadid={file.uploadid}
      token={token}
      titleHeader={TitleHeaders[file.pagetype]}
      iconColor={Theme.Colors.brand.dodgerblue}
      {...(isCompact ? compactCardProps : fullCardProps)}
    />
  );
}

const flatCard = { ...outlinedCard, height: 'auto', boxShadow: 'none', elevation: 0 } as const;

const styles = StyleSheet.create({
  card: { ...flatCard, minHeight: 48, paddingVertical: 8, paddingRight: 12 },
  compactCard: { ...flatCard, paddingVertical: 10, paddingHorizontal: 8 },
  compactIcon: { width: 16, height: 16, marginRight: -5 },
});

const compactCardProps = {
  showExtension: false,
  iconWidth: 16,
  iconHeight: 16,
  cardStyle: styles.compactCard,
  infoBlockIconContainerStyle: styles.compactIcon,
  infoBlockFileNameTextStyle: textClasses.Body5,
  infoBlockFileNameNumberOfLines: 1,
};
