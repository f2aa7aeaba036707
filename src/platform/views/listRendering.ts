// @ts-expect-error The package has no types.
import InteractionManager from 'react-native-web/dist/exports/InteractionManager';

// Lists schedule the rendering of more rows with this function. The original function waits until all animations have
// ended and the browser is idle, which may never happen. This version doesn't wait, as on phones.
InteractionManager.runAfterInteractions = (task: () => void) => {
  const timer = setTimeout(task);
  return { cancel: () => clearTimeout(timer) };
};
