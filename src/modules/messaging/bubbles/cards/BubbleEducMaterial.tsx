import { useNavigation } from '@react-navigation/native';
import Paperclip from '@tabler/icons/outline/paperclip.svg';
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useRead } from '@/core/reading/useRead';
import { useReloadOnError } from '@/core/reading/useReloadOnError';
import { anything, id, listOf, objectOf, optional, text } from '@/core/schemas/schema';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import { getExpiryValue, hasValidURL } from '@/modules/files/expiry';
import { ButtonDudeze } from '@/modules/programs/components/ButtonDudeze';
import { isEducMaterialFSLE } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { SensorPicture } from './SensorPicture';

const described = objectOf({ title: optional(text), materialid: optional(id), files: optional(listOf(anything)) });

/** A material that the doctor has shared, with its cover. */
export function BubbleEducMaterial(props: BubbleProps) {
  const navigation = useNavigation();
  const { currentMessage: message } = props;
  const metadata = described(message.metadata) ?? {};
  const key = id(message.msgid) || id(message.id) || '';
  const { material, renew } = useMaterial(key);
  const [title, author, count] = [material?.title || metadata.title, material?.author, metadata.files?.length ?? 0];
  const open = () => navigation.navigate('Flow__Viewers/EducMaterial', { uploadid: key, materialid: message.uploadid });

  return (
    <DefaultBubble {...props}>
      {title || author ? (
        <View>
          {title ? <Text xClass={['Paragraph1', 'bold']}>{title}</Text> : null}
          {author ? <Text xClass="Paragraph1">By {author}</Text> : null}
        </View>
      ) : null}
      {isEducMaterialFSLE(metadata.materialid) ? (
        <EducMaterialOverride onPress={open} />
      ) : (
        <View style={styles.column}>
          {material?.coverurl ? <Cover key={material.coverurl} address={material.coverurl} renew={renew} /> : null}
          {count > 1 && (
            <View style={styles.row}>
              <Paperclip aria-hidden width={16} height={16} color={Theme.Colors.brand.gray400} />
              <Text xClass={['Body3', 'bold']}>{count} attached files</Text>
            </View>
          )}
          <Button xClass="btn004Blue" title="Learn More" onPress={open} style={styles.learnMore} />
        </View>
      )}
    </DefaultBubble>
  );
}

function useMaterial(uploadid: string) {
  const material = useAppSelector((state) => state.Files.cache.educ?.account?.[uploadid]);
  const url = material?.coverurl;
  // By a clock that is ahead every new address has run out: it is asked for once.
  const isOld = !hasValidURL({ url, expiry: material?.expiry || getExpiryValue(url) });
  const { refresh: renew } = useRead(() => GetFiles.educ({ uploadid, infoOnly: true }), [uploadid], {
    enabled: !!uploadid && isOld,
  });
  return { material, renew };
}

/** It takes its room once its proportions are known. */
function Cover({ address, renew }: { address: string; renew: () => void }) {
  const [aspectRatio, setAspectRatio] = useState(0);
  const { shouldRender, onLoad, onError } = useReloadOnError(renew);
  if (!shouldRender) return null;
  return (
    <Image
      accessibilityLabel=""
      source={{ uri: address }}
      contentFit="contain"
      allowDownscaling={aspectRatio > 0}
      onLoad={({ source }) => {
        setAspectRatio(source.width / source.height || 0);
        onLoad();
      }}
      onError={onError}
      style={aspectRatio ? [styles.picture, { aspectRatio }] : styles.unmeasured}
    />
  );
}

const EducMaterialOverride = ({ onPress }: { onPress: () => void }) => (
  <Touchable onPress={onPress} style={styles.offer}>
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
  offer: { minWidth: 200, gap: 10 },
  banner: { aspectRatio: 3.2 },
});
