import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseV3 } from '@/components/modal/modalStyles';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import type { ScreenProps } from '@/core/navigation/Route';
import { WebPage } from '@/platform/web/WebPage';

import { pageScript } from './pageScript';
import { useWebViewModal } from './useWebViewModal';

/** A web page in a box that is as tall as the page says, as far as the window allows. */
export function WebViewModal({ route: { params = {} } }: ScreenProps<'Modal__WebView'>) {
  const { modifier, address, phase, isLeaving, isShown, pageHeight, page, handlers, leave } = useWebViewModal(params);
  const { HeaderComponent, FooterComponent, webViewProps } = modifier;
  const frame = useWindowDimensions();
  const [width, setWidth] = useState(Math.min(frame.width - 40, modalContainerBaseV3.maxWidth));
  const cap = Math.min(frame.height - 160, 720);
  const title = params.title || 'Web page';

  return (
    <ModalWrapper label={title} goBack={leave}>
      {!isLeaving && (
        <View
          onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
          style={[styles.box, { height: pageHeight ? Math.min(pageHeight, cap) : cap / 2 }]}
        >
          {HeaderComponent && <HeaderComponent />}
          <View style={styles.page}>
            {phase !== 'opening' && !!address && (
              <WebPage
                ref={page}
                address={address}
                title={title}
                script={pageScript(width, modifier.injectionScript?.())}
                hearsLaterPages
                {...handlers}
                style={{ opacity: isShown ? 1 : 0 }}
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
  box: { ...modalContainerBaseV3, overflow: 'hidden' },
  page: { flex: 1 },
});
