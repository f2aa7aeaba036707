import { useNavigation, useRoute } from '@react-navigation/native';

import { Text } from '@/components/text/StyledText';
import { AttachRow } from '@/modules/files/modifiers/AttachRow';
import { getHPExpressCatalog } from '@/modules/orders/labs/service';
import type { ParamsFor } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';

import { createTestCatalogSettings, type TestCatalogSettingsFactory } from './testCatalog';

/** The list of tests for an express booking, with a button to attach a lab request. */
export const HPExpressTests: TestCatalogSettingsFactory = (screen) => ({
  ...createTestCatalogSettings('HPExpress', getHPExpressCatalog)(screen),
  headerTopComponent: TestListHeader,
});

function TestListHeader() {
  const navigation = useNavigation();
  const route = useRoute();
  const params = route.params as ParamsFor<'HPExpressTests'>;
  /** The list of lab requests returns the selected lab request directly to the booking form. */
  const openLabRequestList = () => {
    const { __sourceRequest, prevState, targetData, fieldName, current: attachedFiles } = params;
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: 'LabTests',
      __sourceRequest,
      prevState,
      // The list passes these params to the file viewer, where the patient can also select a file. The viewer needs
      // `__sourceRequest` to return the file to the booking form.
      extraScreenParams: { targetData, fieldName, servicetype: 'HomeService', __sourceRequest },
      willGoBack: true,
      current: attachedFiles,
    });
  };
  return (
    <>
      <AttachRow title="Attach a lab request" onPress={openLabRequestList} />
      <Text role="heading" xClass="Title3">
        Browse Lab Tests
      </Text>
    </>
  );
}
