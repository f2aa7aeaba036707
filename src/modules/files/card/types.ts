import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

import type { ButtonClass } from '@/components/buttons/buttonClasses';
import type { StyledTextProps } from '@/components/text/StyledText';
import type { ViewerParams } from '@/modules/viewers/types';

import type { FileSource } from './paramsPayload';

/** How the icon and the title look, on a card or without one. */
export type InfoLook = {
  /** "small" is one line, without coupons and buttons. */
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
  InfoLook & {
    hideCoupons?: boolean;
    showDetailsSpacer?: boolean;
    showButtons?: boolean;
    primaryButtonClass?: ButtonClass;
    /** Takes the place of the right-hand button's own action. */
    primaryOnPress?: (card: { props: FileCardProps; _getParamsPayload: () => ViewerParams }) => void;
    /** Without it a card is drawn anew only for its coupons and for what was ordered with it. */
    shouldAlwaysUpdate?: boolean;
    cardStyle?: StyleProp<ViewStyle>;
    infoBlockContainerStyle?: StyleProp<ViewStyle>;
    infoBlockIconContainerStyle?: StyleProp<ViewStyle>;
    infoBlockFileNameTextStyle?: StyleProp<TextStyle>;
    infoBlockFileNameNumberOfLines?: number;
    /** Drawn under the details. */
    children?: ReactNode;
  };

/** A card as it was last drawn, and the way to its properties of now, which every press takes. */
export type DrawnCard = { card: FileCardProps; current: () => FileCardProps };
