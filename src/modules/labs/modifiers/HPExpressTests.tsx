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
    // The selected lab request must be returned to the booking form, not to this screen.
    const { __sourceRequest: formParamName, prevState: bookingFormRoute } = params;
    const { targetData, fieldName, current: attachedFiles } = params;
    const fileViewerParams = { targetData, fieldName, servicetype: 'HomeService', __sourceRequest: formParamName };
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: 'LabTests',
      __sourceRequest: formParamName,
      prevState: bookingFormRoute,
      extraScreenParams: fileViewerParams,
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
