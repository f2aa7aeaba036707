import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { TouchablePanel } from '@/components/buttons/TouchablePanel';
import { FlashList } from '@/components/layout/FlashList';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { InfoBlockFile } from '@/modules/files/card/InfoBlockFile';
import { paramsPayload } from '@/modules/files/card/paramsPayload';
import { FilesData } from '@/modules/files/provider/FilesData';
import type { FileCardRecord } from '@/modules/files/received/fileCards';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';
import { ScreenNames as Viewers } from '@/modules/viewers/routeNames';
import { RefreshControl } from '@/platform/views/RefreshControl';
import { Language } from '@/texts/Language';

import { NoPrescriptions } from '../../prescriptions/NoPrescriptions';
import { useValidPrescriptionsList } from '../../prescriptions/useValidPrescriptionsList';
import type { AttachParams } from '../../routeNames';
import { useChosenPrescription } from './useChosenPrescription';

type Props = { purpose: AttachParams; setShowLoading: (isShown: boolean) => void };

/** What the doctors have sent. A document is chosen in its viewer. */
export function PrescriptionsList({ purpose, setShowLoading }: Props) {
  const navigation = useNavigation();
  const replaced = purpose.replace?.uploadid;
  const documents = useValidPrescriptionsList(undefined, replaced);
  const request = useChosenPrescription(purpose, setShowLoading);
  const { refreshing, hasFailed, isStale, func__Refresh } = FilesData.useValue();
  useEffect(() => func__Refresh(), [func__Refresh]);

  const plainText = replaced ? 'Replace Prescription' : 'Add to Basket';
  const view = (item: FileCardRecord) =>
    navigation.navigate(
      Viewers.FileViewer,
      {
        ...paramsPayload(item),
        ...request,
        __viewerSource: Selectors.ItemSelector,
        replace: item.uploadid === replaced,
        buttonText: purpose.basketItemIDs ? 'Attach This Prescription' : plainText,
        defaultTitle: true,
      },
      { pop: true, merge: true },
    );

  return (
    <FlashList
      data={documents}
      keyExtractor={({ uploadid = '' }) => uploadid}
      renderItem={({ item }) => (
        <PrescriptionFileCard item={item} isToBeReplaced={item.uploadid === replaced} onPress={() => view(item)} />
      )}
      ListHeaderComponent={
        isStale && documents.length ? (
          <LoadingOrError contentName="Some of your files" hasFailed onRetry={() => func__Refresh(true)} />
        ) : undefined
      }
      ListEmptyComponent={
        hasFailed ? (
          <LoadingOrError
            contentName="Your files"
            hasFailed={!refreshing}
            hideSpinner
            onRetry={() => func__Refresh(true)}
          />
        ) : refreshing ? undefined : (
          <NoPrescriptions>
            <Text>To use one of your own, go to “Attach From Device”.</Text>
          </NoPrescriptions>
        )
      }
      maintainVisibleContentPosition={fromTheTop}
      contentContainerStyle={styles.list}
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={() => func__Refresh(true)} />}
    />
  );
}

const fromTheTop = { disabled: true };

type CardProps = { item: FileCardRecord; isToBeReplaced: boolean; onPress: () => void };

const PrescriptionFileCard = ({ item, isToBeReplaced, onPress }: CardProps) => (
  <View style={styles.row}>
    <ShadowPanel {...pressableGroupProps} onPress={onPress}>
      <Touchable onPress={onPress} style={styles.info}>
        <InfoBlockFile {...item} />
      </Touchable>
      <View style={styles.buttons}>
        {/* The card under it takes the press. */}
        <TouchablePanel aria-hidden xClass="btn005Left" title={Language.get('txt060')} />
        <Button
          xClass={isToBeReplaced ? 'btn005RightDisabled' : 'btn005Right'}
          title={isToBeReplaced ? 'To be Replaced' : 'Select'}
          disabled={isToBeReplaced}
          onPress={onPress}
        />
      </View>
    </ShadowPanel>
  </View>
);

const styles = StyleSheet.create({
  list: { paddingTop: 20 },
  row: { paddingHorizontal: 20, paddingBottom: 20 },
  info: { paddingVertical: 20, paddingHorizontal: 15 },
  buttons: { flexDirection: 'row' },
});
