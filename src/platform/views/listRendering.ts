// @ts-expect-error The package has no types.
import InteractionManager from 'react-native-web/dist/exports/InteractionManager';

// Lists wait for this function before they render more rows. In a browser, the original function can wait forever,
// because it waits for the end of all animations.
InteractionManager.runAfterInteractions = (task: () => void) => {
  const timer = setTimeout(task);
  return { cancel: () => clearTimeout(timer) };
};
