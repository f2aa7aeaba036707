// @ts-expect-error The package has no types.
import InteractionManager from 'react-native-web/dist/exports/InteractionManager';

// Lists render more rows with this function. In a browser, the original function waits until all animations have ended
// and the browser is idle, which may never happen.
InteractionManager.runAfterInteractions = (task: () => void) => {
  const timer = setTimeout(task);
  return { cancel: () => clearTimeout(timer) };
};
