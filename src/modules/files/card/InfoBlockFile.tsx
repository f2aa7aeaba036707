/*
 * Renders the upper part of a file card: an icon or cover image on the left, and texts about the
 * file on the right. The `type` prop selects between a compact layout and a full one with patient
 * and date, and the same props object is passed down to whichever parts are shown. Title and image
 * each follow a fixed order of fallbacks. Only the cover image holds state, to survive changing
 * URLs.
 */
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
import type { FileAppearanceProps } from './types';

type Props = FileSource &
  FileAppearanceProps & {
    icon?: ComponentType;
    extraNode?: ReactNode;
    iconContainerStyle?: StyleProp<ViewStyle>;
    fileNameTextStyle?: StyleProp<TextStyle>;
    fileNameNumberOfLines?: number;
  };

export function InfoBlockFile(props: Props) {
  // Only the exact value "small" selects the compact layout. Any other value, or none, gives the
  // full one.
  const isSmall = props.type === 'small';
  return (
    <View style={[styles.row, isSmall && styles.smallRow]}>
      <View style={[styles.icon, IconDimensions[isSmall ? 'small' : 'big'], props.iconContainerStyle]}>
        <FileImage {...props} />
      </View>
      {isSmall ? <ShortDetails {...props} /> : <Details {...props} />}
    </View>
  );
}

/**
 * The only prop is a string, so `memo` skips formatting the date again while the string stays
 * equal.
 */
const SentDate = memo(function SentDate({ date }: { date: string }) {
  // The square brackets mark "at" as literal text, so its letters aren't read as parts of the date
  // format.
  const timePattern = withNonBreakingSpaces('[at] h:mm a');
  return <Text xClass={['Body3', 'gray400']}>Sent on {toPhil(date, `MMM DD, YYYY ${timePattern}`)}</Text>;
});

function getFileTitle(file: FileSource): string {
  if (file.title) return file.title;
  // Lab results show only the header. This check must stay above the last line, which would add
  // the doctor's name.
  if (file.pagetype === PageTypes.__labresults) return getTitleHeader(file);
  return getTitle(file.titleHeader || getTitleHeader(file), file.doctorName);
}

function FileImage({ icon: CustomIcon, uri, ...props }: Props) {
  // A custom icon wins even over an available cover image.
  if (CustomIcon) return <CustomIcon />;
  const isLabResult = props.cloudFileType === CloudFilesTypes.labresults;
  const defaultIcon = (
    <FileCardIcon
      pagetype={isLabResult ? PageTypes.__labresults : props.pagetype}
      sourcelab={props.sourcelab}
      isSmall={props.type === 'small'}
      specialFillColor={props.specialFillColor}
      color={props.iconColor}
      width={props.iconWidth}
      height={props.iconHeight}
    />
  );
  if (!uri) return defaultIcon;
  // `CoverImage` keeps its first URL in state. The key gives every file its own instance. Without
  // it, a card that is reused for another file would go on showing the previous picture.
  return <CoverImage key={props.uploadid} uri={uri} fallbackIcon={defaultIcon} />;
}

/**
 * Each refresh of the list returns a new signed URL for the same image. To avoid loading the image again, the component
 * keeps the first URL. If loading from this URL fails, the component switches to the latest URL.
 */
function CoverImage({ uri: latestURI, fallbackIcon }: { uri: string; fallbackIcon: ReactNode }) {
  // `useState` reads its argument only on the first render, so a later `latestURI` doesn't replace
  // the shown one by itself.
  const [shownURI, setShownURI] = useState(latestURI);
  const [hasFailed, setHasFailed] = useState(false);
  // A retry needs a URL that differs from the failed one, otherwise a broken image would be loaded
  // again and again. For example, A is shown and fails while B is the latest: B is tried. If B
  // fails too, both are equal and the fallback icon stays until a URL C arrives.
  const canRetry = hasFailed && shownURI !== latestURI;
  if (canRetry) {
    // React discards the result of this render, and immediately renders again with the new state.
    setShownURI(latestURI);
    // Must be reset together with the URL. Otherwise the next render would see equal URLs and a
    // failure, and would show the fallback without trying the new URL.
    setHasFailed(false);
  }

  if (hasFailed) return fallbackIcon;
  return (
    <Image
      accessibilityLabel=""
      source={{ uri: shownURI }}
      contentFit="cover"
      onError={() => setHasFailed(true)}
      style={styles.cover}
    />
  );
}

function Details(props: Props) {
  const patientName = !props.hidePatientName && props.patientName;
  // `received` is used only if the file has no `finalDate`.
  const sentDate = props.finalDate || props.received;
  const hasPatientOrDate = !!patientName || !!sentDate;
  return (
    <View style={[styles.texts, styles.fullTexts]}>
      <Text xClass={props.compact ? 'Title3' : 'Title1'} {...props.specialDoctorNameProps}>
        {getFileTitle(props)}
      </Text>
      {props.extraNode}
      {hasPatientOrDate ? (
        <View style={styles.patientAndDate}>
          {patientName ? Language.get('txt040', { strings: [patientName] }) : null}
          {sentDate ? <SentDate date={sentDate} /> : null}
        </View>
      ) : null}
    </View>
  );
}

function ShortDetails(props: Props) {
  // `titleProps` is spread after `numberOfLines`, so a line limit in it wins over the default of
  // 2. `style` is set after the spread to merge both styles, with `fileNameTextStyle` last so that
  // it has precedence.
  const { extension, previewText, specialDoctorNameProps: titleProps } = props;
  return (
    <View style={styles.texts}>
      <Text
        xClass="Title3"
        numberOfLines={props.fileNameNumberOfLines ?? 2}
        {...titleProps}
        style={[titleProps?.style, props.fileNameTextStyle]}
      >
        {getFileTitle(props)}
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
  fullTexts: { minHeight: IconDimensions.big.height },
  patientAndDate: { marginTop: 10 },
});
