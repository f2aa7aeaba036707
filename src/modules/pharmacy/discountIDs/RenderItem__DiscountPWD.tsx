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

import { RemoveButton } from '../components/RemoveButton';
import {
  addPicture,
  type DiscountType,
  hasAllPictures,
  type IDPictures,
  type IDPictureType,
  removePicture,
} from './idSets';
import { Icon_BookletInfo, Icon_BookletPage, Icon_IDBack, Icon_IDFront, PhotoGuidelines } from './pictures';

/** Each element of the value contains the photos of one patient's ID card. */
export type DiscountItem = CustomItem<IDPictures[], { discountType: DiscountType; multiple?: boolean }>;

const pictureFields = {
  idfront: { title: 'Upload ID Front', filledTitle: 'Picture of ID Front', icon: Icon_IDFront },
  idback: { title: 'Upload ID Back', filledTitle: 'Picture of ID Back', icon: Icon_IDBack },
  bookletfirst: {
    title: 'Upload Patient Information Page',
    filledTitle: 'Picture of Info Page',
    icon: Icon_BookletInfo,
  },
  bookletlast: { title: 'Upload Entry Page', filledTitle: 'Picture of Entry Page', icon: Icon_BookletPage },
};

type Section = { heading: string; subheading: string; pictureTypes: IDPictureType[] };

const sections: Record<DiscountType, Section[]> = {
  pwd: [
    {
      heading: 'Upload Front and Back ID Sides',
      subheading: 'Upload a clean and readable photo of the front and back sides of your identification cards',
      pictureTypes: ['idfront', 'idback'],
    },
    {
      heading: 'Upload Discount Booklet',
      subheading: 'Upload a picture of the Patient Information page and the last page with entries',
      pictureTypes: ['bookletfirst', 'bookletlast'],
    },
  ],
  sc: [
    {
      heading: 'Upload Front ID',
      subheading: 'Upload a clean and readable photo of the front side of your identification card',
      pictureTypes: ['idfront'],
    },
  ],
};

/** A form field for the photos of discount ID cards of all types. */
export function RenderItem__DiscountPWD(props: ItemProps<DiscountItem>) {
  const { item, setValue: createSetter, targetData } = props;
  const openCameraRoll = useOpenCameraRoll(props);
  const { discountType } = item;
  if (!sections[discountType]) return null;

  const idCards = item.value ?? [];
  // Before the first picture, show the empty fields for one patient.
  const shownIDCards = idCards.length ? idCards : [{}];
  const setIDCards = createSetter(targetData, item.id);
  const [firstIDCard] = idCards;
  const hasBothSides = !!firstIDCard?.idfront && !!firstIDCard.idback;
  const hasFirstID = discountType === 'sc' ? !!firstIDCard : hasBothSides;
  const canAddPatient = hasFirstID && item.multiple !== false;

  const renderPictureField = (pictureType: IDPictureType, patientIndex: number) => {
    const { title, filledTitle, icon } = pictureFields[pictureType];
    const pictures = idCards[patientIndex]?.[pictureType];
    const picture = pictures?.[0];
    const wasPictureRemoved = pictures?.length === 0;
    // `item.valid` is false if pictures were missing when the patient submitted the page.
    const wasMissingOnSubmit = !pictures && item.valid === false;
    const showsError = wasPictureRemoved || wasMissingOnSubmit;
    return (
      <ListSelection
        key={pictureType}
        icon={icon}
        iconAreaStyle={styles.icon}
        value={pictures}
        title={picture ? filledTitle : title}
        optional={false}
        valid={!showsError}
        actionTitle={picture && Language.get('txt185')}
        onPress={() => openCameraRoll(pictureType, patientIndex, picture)}
        actionOnPress={() => setIDCards(removePicture(idCards, patientIndex, pictureType))}
      />
    );
  };

  const renderPatient = (pictureTypes: IDPictureType[], patientIndex: number) => {
    const patientNumber = patientIndex + 1;
    const removePatient = () => setIDCards(idCards.filter((_idCard, index) => index !== patientIndex));
    return (
      <View key={patientIndex} style={styles.patient}>
        {idCards.length > 1 && (
          <View style={styles.patientHeader}>
            <Text xClass="Title3">Patient {patientNumber}</Text>
            {patientIndex > 0 && <RemoveButton label={`Remove patient ${patientNumber}`} onPress={removePatient} />}
          </View>
        )}
        {pictureTypes.map((pictureType) => renderPictureField(pictureType, patientIndex))}
      </View>
    );
  };

  return (
    <View>
      <View style={styles.guidelines}>
        <Text xClass="Body3">Photo Guidelines</Text>
        <PhotoGuidelines />
      </View>
      {sections[discountType].map(({ heading, subheading, pictureTypes }) => (
        <View key={heading}>
          <Headings heading={heading} subheading={subheading} />
          {shownIDCards.map((_idCard, patientIndex) => renderPatient(pictureTypes, patientIndex))}
          {canAddPatient && (
            <Touchable onPress={() => setIDCards([...idCards, {}])} style={styles.addPatient}>
              <Text xClass="Hyperlink3">{Language.get('txt118')}</Text>
            </Touchable>
          )}
          {!canAddPatient && discountType === 'pwd' && <View style={styles.sectionGap} />}
        </View>
      ))}
    </View>
  );
}

/** Returns a function that opens the screen where the patient takes or selects a picture. */
function useOpenCameraRoll({ item, targetData, sourceRequest }: ItemProps<DiscountItem>) {
  const navigation = useNavigation();
  const { key: routeKey, name: routeName } = useRoute();

  const [openCameraRoll] = useAsyncAction(
    async (pictureType: IDPictureType, patientIndex: number, picture?: MediaPayload) => {
      // A picture from a draft has no URL, so its URL is fetched.
      const url = picture && (picture.url || (await getValidFileURL({ ...picture, cloudFileType: 'id' })));
      if (!navigation.isFocused()) return;
      navigation.navigate(
        ScreenNames.CameraRoll,
        {
          title: pictureFields[pictureType].title,
          idType: pictureType,
          prevState: { key: routeKey, name: routeName },
          extraScreenParams: { targetData, fieldName: item.id, itemIndex: patientIndex },
          __sourceRequest: sourceRequest(),
          cloudFileType: 'id',
          uploadConfig: { extraFormData: { idtype: pictureType } },
          initialValue: url ? { ...picture, url } : undefined,
        },
        { pop: true, merge: true },
      );
    },
  );
  return openCameraRoll;
}

const screenParamsHandler: ScreenParamsHandler<DiscountItem> = (setIDCards, result, item) => {
  const { __selectorSource, mediaPayload: picture, itemIndex: patientIndex } = result;
  if (__selectorSource !== ScreenNames.CameraRoll || !picture) return false;
  setIDCards(addPicture(item.value ?? [], patientIndex, picture));
  return true;
};

const validator: Validator<DiscountItem> = (item, _defaultValidator, formData, sharedData) => {
  const isOptional = evaluateOptionalProperty(item, formData, sharedData);
  const needsNoPictures = !sections[item.discountType];
  const isValid = isOptional || needsNoPictures || hasAllPictures(item.value ?? [], item.discountType);
  // With `valid: null`, missing pictures show no error until the patient submits the page.
  return { valid: isValid || null };
};

RenderItem__DiscountPWD.__screenParamsHandler = screenParamsHandler;
RenderItem__DiscountPWD.__validator = validator;

const styles = StyleSheet.create({
  guidelines: { gap: 10, marginBottom: 30 },
  patient: { gap: 10, marginTop: 20 },
  patientHeader: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  icon: { width: 63, height: 60, marginEnd: 10 },
  addPatient: { alignSelf: 'flex-end', paddingVertical: 15 },
  sectionGap: { height: 30 },
});
