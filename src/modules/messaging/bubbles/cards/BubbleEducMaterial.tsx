import { useNavigation } from '@react-navigation/native';
import Paperclip from '@tabler/icons/outline/paperclip.svg';
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useQuery } from '@/core/reading/useQuery';
import { useReloadOnError } from '@/core/reading/useReloadOnError';
import { anything, listOf, objectOf, optional, id as parseId, text } from '@/core/schemas/schema';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import { getExpiryValue, hasValidURL } from '@/modules/files/expiry';
import { ButtonDudeze } from '@/modules/programs/components/ButtonDudeze';
import { isEducMaterialFSLE } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { SensorPicture } from './SensorPicture';

const parseMetadata = objectOf({
  title: optional(text),
  materialid: optional(parseId),
  files: optional(listOf(anything)),
});

/** Educational material that the doctor has shared, with its cover picture. */
export function BubbleEducMaterial(props: BubbleProps) {
  const navigation = useNavigation();
  const { currentMessage: message } = props;
  const metadata = parseMetadata(message.metadata) ?? {};
  // The back end identifies a shared material by the id of the message, not by the message's `uploadid`.
  const sharedMaterialId = parseId(message.msgid) || parseId(message.id) || '';
  const { material, refetchMaterial } = useMaterial(sharedMaterialId);
  const title = material?.title || metadata.title;
  const author = material?.author;
  const fileCount = metadata.files?.length ?? 0;
  const openMaterial = () =>
    navigation.navigate('Flow__Viewers/EducMaterial', { uploadid: sharedMaterialId, materialid: message.uploadid });

  return (
    <DefaultBubble {...props}>
      {title || author ? (
        <View>
          {title ? <Text xClass={['Paragraph1', 'bold']}>{title}</Text> : null}
          {author ? <Text xClass="Paragraph1">By {author}</Text> : null}
        </View>
      ) : null}
      {isEducMaterialFSLE(metadata.materialid) ? (
        <EducMaterialOverride onPress={openMaterial} />
      ) : (
        <View style={styles.column}>
          {material?.coverurl ? (
            <Cover key={material.coverurl} url={material.coverurl} refetchUrl={refetchMaterial} />
          ) : null}
          {fileCount > 1 && (
            <View style={styles.row}>
              <Paperclip aria-hidden width={16} height={16} color={Theme.Colors.brand.gray400} />
              <Text xClass={['Body3', 'bold']}>{fileCount} attached files</Text>
            </View>
          )}
          <Button xClass="btn004Blue" title="Learn More" onPress={openMaterial} style={styles.learnMore} />
        </View>
      )}
    </DefaultBubble>
  );
}

/**
 * Returns the educational material from the store. Fetches the material if the URL of its cover picture is missing or
 * expired.
 */
function useMaterial(sharedMaterialId: string) {
  const material = useAppSelector(({ Files }) => {
    // Educational materials belong to no patient record, so the store keeps them under "account".
    const storedMaterials = Files.cache.educ?.account;
    return storedMaterials?.[sharedMaterialId];
  });
  const coverUrl = material?.coverurl;
  const coverUrlExpiry = material?.expiry || getExpiryValue(coverUrl);
  const hasValidCover = hasValidURL({ url: coverUrl, expiry: coverUrlExpiry });
  const fetchMaterialIntoStore = () => GetFiles.educ({ uploadid: sharedMaterialId, infoOnly: true });
  // If the phone's clock is ahead, even a new URL seems expired. This causes no loop, because `useQuery` fetches once.
  const { refresh } = useQuery(fetchMaterialIntoStore, [sharedMaterialId], {
    enabled: !!sharedMaterialId && !hasValidCover,
  });
  return { material, refetchMaterial: refresh };
}

/** The cover picture of educational material. Takes up no space until the picture is loaded. */
function Cover({ url, refetchUrl }: { url: string; refetchUrl: () => void }) {
  const [aspectRatio, setAspectRatio] = useState(0);
  const { shouldRenderContent, onLoad, onError } = useReloadOnError(refetchUrl);
  // After an error, remove the `Image`. The next attempt renders it again, which reloads the picture.
  if (!shouldRenderContent) return null;
  // To measure the aspect ratio, the picture is first rendered invisibly, with a size of 1 × 1.
  const isMeasured = aspectRatio > 0;
  return (
    <Image
      accessibilityLabel=""
      source={{ uri: url }}
      contentFit="contain"
      // Downscaling would shrink the picture to the size of the `Image`, which is 1 × 1 until the picture is measured.
      allowDownscaling={isMeasured}
      onLoad={({ source }) => {
        setAspectRatio(source.width / source.height || 0);
        onLoad();
      }}
      onError={onError}
      style={isMeasured ? [styles.picture, { aspectRatio }] : styles.unmeasured}
    />
  );
}

/** Shown instead of the cover picture if the educational material is about glucose sensors. */
const EducMaterialOverride = ({ onPress }: { onPress: () => void }) => (
  <Touchable onPress={onPress} style={styles.sensorOffer}>
    <Text xClass="Paragraph1">{Language.get('txt1468')}</Text>
    <SensorPicture style={[styles.picture, styles.banner]} />
    <ButtonDudeze>Learn More</ButtonDudeze>
  </Touchable>
);

const styles = StyleSheet.create({
  column: { minWidth: 200, alignItems: 'center', gap: 5 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  picture: { width: '100%', maxWidth: 400, borderRadius: 8 },
  unmeasured: { position: 'absolute', width: 1, height: 1, opacity: 0 },
  learnMore: { width: '76%' },
  sensorOffer: { minWidth: 200, gap: 10 },
  banner: { aspectRatio: 3.2 },
});
