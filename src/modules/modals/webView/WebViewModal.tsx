import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseV3 } from '@/components/modal/modalStyles';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import type { ScreenProps } from '@/core/navigation/Route';
import { WebPage } from '@/platform/web/WebPage';

import { createPageScript } from './createPageScript';
import { useWebViewModal } from './useWebViewModal';

const horizontalMargins = 40;
const verticalMargins = 160;
const maxPanelHeight = 720;

/** A modal with a web page. The modal is as high as the page, unless the window is smaller. */
export function WebViewModal({ route: { params = {} } }: ScreenProps<'Modal__WebView'>) {
  const { modifier, url, phase, isClosing, isPageVisible, pageHeight, pageRef, pageHandlers, close } =
    useWebViewModal(params);
  const { HeaderComponent, FooterComponent, webViewProps } = modifier;
  const windowSize = useWindowDimensions();
  const [panelWidth, setPanelWidth] = useState(
    Math.min(windowSize.width - horizontalMargins, modalContainerBaseV3.maxWidth),
  );
  const availableHeight = Math.min(windowSize.height - verticalMargins, maxPanelHeight);
  const panelHeight = pageHeight ? Math.min(pageHeight, availableHeight) : availableHeight / 2;
  const title = params.title || 'Web page';

  return (
    <ModalWrapper label={title} goBack={close}>
      {!isClosing && (
        <View
          onLayout={({ nativeEvent }) => setPanelWidth(nativeEvent.layout.width)}
          style={[styles.panel, { height: panelHeight }]}
        >
          {HeaderComponent && <HeaderComponent />}
          <View style={styles.page}>
            {phase !== 'opening' && !!url && (
              <WebPage
                ref={pageRef}
                url={url}
                title={title}
                script={createPageScript(panelWidth, modifier.injectionScript?.())}
                acceptsMessagesFromLaterPages
                {...pageHandlers}
                style={{ opacity: isPageVisible ? 1 : 0 }}
                {...webViewProps}
              />
            )}
          </View>
          {FooterComponent && <FooterComponent />}
          {phase !== 'loaded' && (
            <View style={StyleSheet.absoluteFill}>
              <ActivityLoaderScreen />
            </View>
          )}
        </View>
      )}
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  panel: { ...modalContainerBaseV3, overflow: 'hidden' },
  page: { flex: 1 },
});
