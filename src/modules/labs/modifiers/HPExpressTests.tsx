import { useNavigation, useRoute } from '@react-navigation/native';

import { Text } from '@/components/text/StyledText';
import { AttachRow } from '@/modules/files/modifiers/AttachRow';
import { getHPExpressCatalog } from '@/modules/orders/labs/service';
import type { ParamsFor } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';

import { createTestCatalogSettings, type TestCatalogSettingsFactory } from './testCatalog';

export const HPExpressTests: TestCatalogSettingsFactory = (screen) => ({
  ...createTestCatalogSettings('HPExpress', getHPExpressCatalog)(screen),
  headerTopComponent: TestListHeader,
});

function TestListHeader() {
  const navigation = useNavigation();
  const route = useRoute();
  const params = route.params as ParamsFor<'HPExpressTests'>;
  const openLabRequestList = () => {
    const { __sourceRequest, prevState: bookingForm, current: attachedRequests, targetData, fieldName } = params;
    // The patient can select a lab request in the list, or in the file viewer that the list opens. Both screens return
    // it directly to the booking form, in the route param that `__sourceRequest` names.
    const fileViewerParams = { targetData, fieldName, servicetype: 'HomeService', __sourceRequest };
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: 'LabTests',
      __sourceRequest,
      prevState: bookingForm,
      extraScreenParams: fileViewerParams,
      willGoBack: true,
      current: attachedRequests,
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
