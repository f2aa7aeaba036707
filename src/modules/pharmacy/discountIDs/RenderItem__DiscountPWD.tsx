import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ListSelection } from '@/components/inputs/ListSelection';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { getValidFileURL } from '@/modules/files/cloud/UIFetchByCloudFileType';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ScreenParamsHandler, Validator } from '@/modules/forms/types';
import { evaluateOptionalProperty } from '@/modules/forms/validateItem';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { MediaPayload } from '@/modules/selectors/types';
import { Language } from '@/texts/Language';

import { RemoveControl } from '../components/RemoveControl';
import {
  addPicture,
  type DiscountType,
  hasAllPictures,
  type IDPictures,
  type IDPictureType,
  removePicture,
} from './idSets';
import { Icon_BookletInfo, Icon_BookletPage, Icon_IDBack, Icon_IDFront, PhotoGuidelines } from './pictures';

/** With `multiple` false it is for one patient only. */
export type DiscountItem = CustomItem<IDPictures[], { discountType: DiscountType; multiple?: boolean }>;

const fieldSettings = {
  idfront: { title: 'Upload ID Front', filled: 'Picture of ID Front', icon: Icon_IDFront },
  idback: { title: 'Upload ID Back', filled: 'Picture of ID Back', icon: Icon_IDBack },
  bookletfirst: { title: 'Upload Patient Information Page', filled: 'Picture of Info Page', icon: Icon_BookletInfo },
  bookletlast: { title: 'Upload Entry Page', filled: 'Picture of Entry Page', icon: Icon_BookletPage },
};

const sections: Record<DiscountType, { heading: string; subheading: string; kinds: IDPictureType[] }[]> = {
  pwd: [
    {
      heading: 'Upload Front and Back ID Sides',
      subheading: 'Upload a clean and readable photo of the front and back sides of your identification cards',
      kinds: ['idfront', 'idback'],
    },
    {
      heading: 'Upload Discount Booklet',
      subheading: 'Upload a picture of the Patient Information page and the last page with entries',
      kinds: ['bookletfirst', 'bookletlast'],
    },
  ],
  sc: [
    {
      heading: 'Upload Front ID',
      subheading: 'Upload a clean and readable photo of the front side of your identification card',
      kinds: ['idfront'],
    },
  ],
};

/** The pictures that prove each patient's right to the senior citizens' or the PWD discount. */
export function RenderItem__DiscountPWD(props: ItemProps<DiscountItem>) {
  const { item, setValue, targetData } = props;
  const addPhoto = useAddPhoto(props);
  const type = item.discountType;
  if (!sections[type]) return null;

  const sets = item.value ?? [];
  const write = setValue(targetData, item.id);
  const isBegun = type === 'sc' ? sets.length > 0 : !!(sets[0]?.idfront && sets[0].idback);

  const fieldSet = (kinds: IDPictureType[]) => (set: IDPictures, place: number) => (
    <View key={place} style={styles.set}>
      {sets.length > 1 && (
        <View style={styles.patient}>
          <Text xClass="Title3">Patient {place + 1}</Text>
          {place > 0 && (
            <RemoveControl
              label={`Remove patient ${place + 1}`}
              onPress={() => write(sets.filter((_, index) => index !== place))}
            />
          )}
        </View>
      )}
      {kinds.map((kind) => {
        const { title, filled, icon } = fieldSettings[kind];
        const picture = set[kind]?.[0];
        return (
          <ListSelection
            key={kind}
            icon={icon}
            iconAreaStyle={styles.icon}
            value={set[kind]}
            title={picture ? filled : title}
            optional={false}
            valid={!!set[kind]?.length || (!set[kind] && item.valid !== false)}
            actionTitle={picture && Language.get('txt185')}
            onPress={() => addPhoto(kind, place, picture)}
            actionOnPress={() => write(removePicture(sets, place, kind))}
          />
        );
      })}
    </View>
  );

  return (
    <View>
      <View style={styles.guidelines}>
        <Text xClass="Body3">Photo Guidelines</Text>
        <PhotoGuidelines />
      </View>
      {sections[type].map(({ kinds, ...words }) => (
        <View key={words.heading}>
          <Headings {...words} />
          {(sets.length ? sets : [{}]).map(fieldSet(kinds))}
          {isBegun && item.multiple !== false ? (
            <Touchable onPress={() => write([...sets, {}])} style={styles.more}>
              <Text xClass="Hyperlink3">{Language.get('txt118')}</Text>
            </Touchable>
          ) : (
            type === 'pwd' && <View style={styles.gap} />
          )}
        </View>
      ))}
    </View>
  );
}

function useAddPhoto({ item, targetData, sourceRequest }: ItemProps<DiscountItem>) {
  const navigation = useNavigation();
  const { key, name } = useRoute();

  const [addPhoto] = useAsyncAction(async (kind: IDPictureType, itemIndex: number, picture?: MediaPayload) => {
    // A picture that was kept from an earlier visit has no address.
    const url = picture && (picture.url || (await getValidFileURL({ ...picture, cloudFileType: 'id' })));
    if (!navigation.isFocused()) return;
    navigation.navigate(
      ScreenNames.CameraRoll,
      {
        title: fieldSettings[kind].title,
        idType: kind,
        prevState: { key, name },
        extraScreenParams: { targetData, fieldName: item.id, itemIndex },
        __sourceRequest: sourceRequest(),
        cloudFileType: 'id',
        uploadConfig: { extraFormData: { idtype: kind } },
        initialValue: url ? { ...picture, url } : undefined,
      },
      { pop: true, merge: true },
    );
  });
  return addPhoto;
}

const screenParamsHandler: ScreenParamsHandler<DiscountItem> = (write, answer, item) => {
  if (answer.__selectorSource !== ScreenNames.CameraRoll || !answer.mediaPayload) return false;
  write(addPicture(item.value ?? [], answer.itemIndex, answer.mediaPayload));
  return true;
};

const validator: Validator<DiscountItem> = (item, _standard, formData, sharedData) => ({
  // While pictures are missing there is no verdict yet: only a press marks them.
  valid:
    evaluateOptionalProperty(item, formData, sharedData) ||
    !sections[item.discountType] ||
    hasAllPictures(item.value ?? [], item.discountType) ||
    null,
});

RenderItem__DiscountPWD.__screenParamsHandler = screenParamsHandler;
RenderItem__DiscountPWD.__validator = validator;

const styles = StyleSheet.create({
  guidelines: { gap: 10, marginBottom: 30 },
  set: { gap: 10, marginTop: 20 },
  patient: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  icon: { width: 63, height: 60, marginEnd: 10 },
  more: { alignSelf: 'flex-end', paddingVertical: 15 },
  gap: { height: 30 },
});
