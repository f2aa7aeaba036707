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
  const openLabRequestList = () => {
    const { __sourceRequest, prevState, targetData, fieldName, current: attachedFiles } = params;
    // The patient can also open a file of the list in the file viewer, and select the file there. The viewer gets these
    // params, and needs `__sourceRequest` to return the file to the booking form.
    const extraScreenParams = { targetData, fieldName, servicetype: 'HomeService', __sourceRequest };
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: 'LabTests',
      // The list returns the selected lab request to the booking form, not to this screen.
      __sourceRequest,
      prevState,
      extraScreenParams,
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
