import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

import type { ButtonClass } from '@/components/buttons/buttonClasses';
import type { StyledTextProps } from '@/components/text/StyledText';
import type { ViewerParams } from '@/modules/viewers/types';

import type { FileSource } from './paramsPayload';

export type FileAppearanceProps = {
  /** "small" renders a single line without coupons and buttons. */
  type?: string;
  compact?: boolean;
  sourcelab?: string;
  extension?: string;
  previewText?: string;
  iconColor?: string;
  iconWidth?: number;
  iconHeight?: number;
  specialFillColor?: string;
  specialDoctorNameProps?: StyledTextProps;
};

export type FileCardProps = FileSource &
  FileAppearanceProps & {
    hideCoupons?: boolean;
    /** If false, a card without coupons has no gap below the details. */
    showDetailsSpacer?: boolean;
    showButtons?: boolean;
    primaryButtonClass?: ButtonClass;
    /** Replaces the default action of the button on the right. */
    primaryOnPress?: (card: { props: FileCardProps; _getParamsPayload: () => ViewerParams }) => void;
    /** By default, only changes of the props in `createRenderKey` cause a new render. */
    shouldAlwaysUpdate?: boolean;
    cardStyle?: StyleProp<ViewStyle>;
    infoBlockContainerStyle?: StyleProp<ViewStyle>;
    infoBlockIconContainerStyle?: StyleProp<ViewStyle>;
    infoBlockFileNameTextStyle?: StyleProp<TextStyle>;
    infoBlockFileNameNumberOfLines?: number;
    /** Shown above the buttons. Small cards don't show them. */
    children?: ReactNode;
  };

/** `card` can be outdated, because some changes cause no new render. Press handlers call `getLatestCard` instead. */
export type CardPartProps = { card: FileCardProps; getLatestCard: () => FileCardProps };
