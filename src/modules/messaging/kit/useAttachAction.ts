import { useNavigation, useRoute } from '@react-navigation/native';

import { ScreenNames } from '@/modules/selectors/routeNames';

/** The route parameter under which a picked file reaches the toolbar. */
export const ToolbarSourceRequest = 'ChatToolbar';

/** Opens the choice of a file for this screen's toolbar; any control of the screen may. */
export function useAttachAction(token?: string): () => void {
  const navigation = useNavigation();
  const { key, name } = useRoute();
  const request = { __sourceRequest: ToolbarSourceRequest, prevState: { key, name } };
  const choice = { excludedOptions: ['CLOUD'] as const, skipPreview: true, requesterWillHandle: true, token };
  return () => navigation.navigate(ScreenNames.MediaChooser, { ...request, ...choice }, { pop: true });
}
