import { Image } from 'expo-image';
import { type ComponentType, memo, type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { toPhil } from '@/core/dates/philippineTime';
import { withNonBreakingSpaces } from '@/core/text';
import { Language } from '@/texts/Language';

import { CloudFilesTypes, PageTypes } from '../kinds';
import { getTitle, getTitleHeader } from '../titles';
import { FileCardIcon, IconDimensions } from './FileCardIcon';
import type { FileSource } from './paramsPayload';
import type { InfoLook } from './types';

type Props = FileSource &
  InfoLook & {
    icon?: ComponentType;
    /** Drawn under the title. */
    extraNode?: ReactNode;
    iconContainerStyle?: StyleProp<ViewStyle>;
    fileNameTextStyle?: StyleProp<TextStyle>;
    fileNameNumberOfLines?: number;
  };

/** What a file is, from whom, for whom and when. */
export function InfoBlockFile(props: Props) {
  const isSmall = props.type === 'small';
  return (
    <View style={[styles.row, isSmall && styles.smallRow]}>
      <View style={[styles.icon, IconDimensions[isSmall ? 'small' : 'big'], props.iconContainerStyle]}>
        <Picture {...props} />
      </View>
      {isSmall ? <ShortDetails {...props} /> : <Details {...props} />}
    </View>
  );
}

const FileCard__DateText = memo(function FileCard__DateText({ date }: { date: string }) {
  return (
    <Text xClass={['Body3', 'gray400']}>
      Sent on {toPhil(date, `MMM DD, YYYY ${withNonBreakingSpaces('[at] h:mm a')}`)}
    </Text>
  );
});

function titleOf(file: FileSource): string {
  if (file.title) return file.title;
  if (file.pagetype === PageTypes.__labresults) return getTitleHeader(file);
  return getTitle(file.titleHeader || getTitleHeader(file), file.doctorName);
}

function Picture({ icon: Icon, uri, ...props }: Props) {
  if (Icon) return <Icon />;
  const drawing = (
    <FileCardIcon
      pagetype={props.cloudFileType === CloudFilesTypes.labresults ? PageTypes.__labresults : props.pagetype}
      sourcelab={props.sourcelab}
      isSmall={props.type === 'small'}
      specialFillColor={props.specialFillColor}
      color={props.iconColor}
      width={props.iconWidth}
      height={props.iconHeight}
    />
  );
  return uri ? <Cover key={props.uploadid} uri={uri} drawing={drawing} /> : drawing;
}

/** Every refresh of the list brings a new address. It is only taken once the old one has failed. */
function Cover({ uri: newest, drawing }: { uri: string; drawing: ReactNode }) {
  const [uri, setURI] = useState(newest);
  const [failed, setFailed] = useState<string>();
  if (uri === failed && newest !== failed) setURI(newest);
  if (uri === failed) return drawing;
  return (
    <Image
      accessibilityLabel=""
      source={{ uri }}
      contentFit="cover"
      onError={() => setFailed(uri)}
      style={styles.cover}
    />
  );
}

function Details(props: Props) {
  const patientName = !props.hidePatientName && props.patientName;
  const date = props.finalDate || props.received;
  return (
    <View style={[styles.texts, styles.tall]}>
      <Text xClass={props.compact ? 'Title3' : 'Title1'} {...props.specialDoctorNameProps}>
        {titleOf(props)}
      </Text>
      {props.extraNode}
      {patientName || date ? (
        <View style={styles.facts}>
          {patientName ? Language.get('txt040', { strings: [patientName] }) : null}
          {date ? <FileCard__DateText date={date} /> : null}
        </View>
      ) : null}
    </View>
  );
}

function ShortDetails(props: Props) {
  const { extension, previewText, specialDoctorNameProps } = props;
  return (
    <View style={styles.texts}>
      <Text
        xClass="Title3"
        numberOfLines={props.fileNameNumberOfLines ?? 2}
        {...specialDoctorNameProps}
        style={[specialDoctorNameProps?.style, props.fileNameTextStyle]}
      >
        {titleOf(props)}
        {extension ? <Text xClass="gray400">{` ⋅ ${extension.toUpperCase()}`}</Text> : null}
      </Text>
      {previewText ? (
        <Text xClass={['Body6', 'gray400']} numberOfLines={1}>
          {previewText}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  smallRow: { alignItems: 'center' },
  icon: { alignItems: 'center', justifyContent: 'center' },
  cover: { ...IconDimensions.big, borderRadius: 8 },
  texts: { flex: 1, justifyContent: 'center' },
  tall: { minHeight: IconDimensions.big.height },
  facts: { marginTop: 10 },
});
