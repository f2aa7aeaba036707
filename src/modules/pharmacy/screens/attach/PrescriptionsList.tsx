/*
 * Lists the valid prescriptions from doctors and opens the chosen one in the file viewer, where
 * the patient confirms it. The rows come from `useValidPrescriptionsList`, while `FilesData`
 * supplies the loading and error state around them. `useAddPrescriptionFromViewer` provides the
 * params that connect the viewer's answer to the basket, and they travel along with each
 * navigation. Nothing is added to the basket from the list itself.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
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
import { ScreenNames as SelectorScreens } from '@/modules/selectors/routeNames';
import { ScreenNames as ViewerScreens } from '@/modules/viewers/routeNames';
import { RefreshControl } from '@/platform/views/RefreshControl';
import { Language } from '@/texts/Language';

import { NoPrescriptions } from '../../prescriptions/NoPrescriptions';
import { useValidPrescriptionsList } from '../../prescriptions/useValidPrescriptionsList';
import type { AttachParams } from '../../routeNames';
import { useAddPrescriptionFromViewer } from './useAddPrescriptionFromViewer';

type Props = { attachParams: AttachParams; setShowLoading: (isLoading: boolean) => void };

/**
 * Basket items take precedence over a replacement, so a request with both reads "Attach This
 * Prescription". A replacement without an upload ID gets the same text as a plain addition.
 */
function getViewerButtonText({ basketItemIDs, replace: replacedPrescription }: AttachParams): string {
  if (basketItemIDs) return 'Attach This Prescription';
  return replacedPrescription?.uploadid ? 'Replace Prescription' : 'Add to Basket';
}

/** Lets the patient select a doctor's prescription, to add it to the basket or to replace another one. */
export function PrescriptionsList({ attachParams, setShowLoading }: Props) {
  const navigation = useNavigation();
  const replacedUploadID = attachParams.replace?.uploadid;
  // The ID of the replaced file is passed on so that this file can be placed first in the list.
  const documents = useValidPrescriptionsList({ firstUploadID: replacedUploadID });
  const resultParams = useAddPrescriptionFromViewer(attachParams, setShowLoading);
  const { refreshing, hasFailed, isStale, func__Refresh } = FilesData.useValue();
  // Opening the list asks for a normal refresh. The retry buttons and the pull gesture use
  // `forceRefresh` instead.
  useEffect(() => func__Refresh(), [func__Refresh]);
  const forceRefresh = () => func__Refresh(true);

  // Later properties win, so the ones written out here override those from the file and from
  // `resultParams`. `replace` is true only for the file that is being replaced, whereas the button
  // text is the same for every row. With `pop` and `merge`, a viewer that is already in the stack
  // is reused and keeps its other params.
  const openViewer = (item: FileCardRecord) =>
    navigation.navigate(
      ViewerScreens.FileViewer,
      {
        ...paramsPayload(item),
        ...resultParams,
        __viewerSource: SelectorScreens.ItemSelector,
        replace: item.uploadid === replacedUploadID,
        buttonText: getViewerButtonText(attachParams),
        defaultTitle: true,
      },
      { pop: true, merge: true },
    );

  // This note is for a list that has rows but may lack some. It is left out of an empty list,
  // which reports its own error.
  const staleNote = <LoadingOrError contentName="Some of your files" hasFailed onRetry={forceRefresh} />;
  const renderEmptyList = () => {
    if (hasFailed) {
      // `hasFailed` can still be set while a retry is running. Passing `!refreshing` hides the old
      // error during that time, and the spinner is left to the refresh control.
      return <LoadingOrError contentName="Your files" hasFailed={!refreshing} hideSpinner onRetry={forceRefresh} />;
    }
    // Until loading ends, it is unknown whether there are prescriptions, so the empty message has
    // to wait.
    if (refreshing) return undefined;
    return (
      <NoPrescriptions>
        <Text>To use one of your own, go to “Attach From Device”.</Text>
      </NoPrescriptions>
    );
  };

  return (
    <FlashList
      data={documents}
      keyExtractor={({ uploadid = '' }) => uploadid}
      renderItem={({ item }) => (
        <PrescriptionFileCard
          item={item}
          isToBeReplaced={item.uploadid === replacedUploadID}
          openViewer={() => openViewer(item)}
        />
      )}
      ListHeaderComponent={isStale && documents.length > 0 ? staleNote : undefined}
      ListEmptyComponent={renderEmptyList()}
      maintainVisibleContentPosition={{ disabled: true }}
      contentContainerStyle={styles.list}
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={forceRefresh} />}
    />
  );
}

/**
 * `isToBeReplaced` only disables the button "Select". The card and its file information still open
 * the viewer, so the patient can look at the prescription that is about to be replaced. "View" is
 * hidden from screen readers because the file information already offers the same action.
 */
type CardProps = { item: FileCardRecord; isToBeReplaced: boolean; openViewer: () => void };

/** Like the rest of the card, the button "Select" opens the viewer. There, the patient confirms the selection. */
const PrescriptionFileCard = ({ item, isToBeReplaced, openViewer }: CardProps) => (
  <View style={styles.container}>
    <ShadowPanel {...accessibleGroupProps} onPress={openViewer}>
      {/* Screen readers skip the card itself, so the file information needs the same action. */}
      <Touchable onPress={openViewer} style={styles.info}>
        <InfoBlockFile {...item} />
      </Touchable>
      <View style={styles.buttons}>
        {/* "View" needs no `onPress`, because a press on it is a press on the card. */}
        <TouchablePanel aria-hidden xClass="btn005Left" title={Language.get('txt060')} />
        <Button
          xClass={isToBeReplaced ? 'btn005RightDisabled' : 'btn005Right'}
          title={isToBeReplaced ? 'To be Replaced' : 'Select'}
          disabled={isToBeReplaced}
          onPress={openViewer}
        />
      </View>
    </ShadowPanel>
  </View>
);

const styles = StyleSheet.create({
  list: { paddingTop: 20 },
  container: { paddingHorizontal: 20, paddingBottom: 20 },
  info: { paddingVertical: 20, paddingHorizontal: 15 },
  buttons: { flexDirection: 'row' },
});
