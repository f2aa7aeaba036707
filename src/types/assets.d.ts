/// <reference types="expo/types" />

declare module '*.svg' {
  import type { FC } from 'react';
  import type { SvgProps } from 'react-native-svg';

  // The imports stand inside the block because a top-level import would turn this declaration into
  // an augmentation.
  const Component: FC<SvgProps>;
  export default Component;
}
