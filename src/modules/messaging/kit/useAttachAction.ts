import { useNavigation, useRoute } from '@react-navigation/native';

import { ScreenNames } from '@/modules/selectors/routeNames';

/** The route parameter in which `ChatToolbar` receives the chosen file. */
export const ToolbarSourceRequest = 'ChatToolbar';

/** Returns a function that lets the patient attach a file to a chat message. */
export function useAttachAction(token?: string): () => void {
  const navigation = useNavigation();
  const { key, name } = useRoute();
  // The media chooser returns the file to the current screen, in the route param `ToolbarSourceRequest`.
  const chooserParams = {
    __sourceRequest: ToolbarSourceRequest,
    prevState: { key, name },
    excludedOptions: ['CLOUD'] as const,
    skipPreview: true,
    requesterWillHandle: true,
    token,
  };
  return () => navigation.navigate(ScreenNames.MediaChooser, chooserParams, { pop: true });
}
