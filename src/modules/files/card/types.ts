import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

import type { ButtonClass } from '@/components/buttons/buttonClasses';
import type { StyledTextProps } from '@/components/text/StyledText';
import type { ViewerParams } from '@/modules/viewers/types';

import type { FileSource } from './paramsPayload';

/** Props that change the look of a file's icon and title. */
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
    /** Whether to render the card after each change of its props. By default, only a few props cause a new render. */
    shouldAlwaysUpdate?: boolean;
    cardStyle?: StyleProp<ViewStyle>;
    infoBlockContainerStyle?: StyleProp<ViewStyle>;
    infoBlockIconContainerStyle?: StyleProp<ViewStyle>;
    infoBlockFileNameTextStyle?: StyleProp<TextStyle>;
    infoBlockFileNameNumberOfLines?: number;
    children?: ReactNode;
  };

/**
 * The props of the components inside a card. `renderedCard` contains the card's props at the last render. A card
 * doesn't render after each change of its props, so press handlers call `getLatestCard` instead.
 */
export type CardPartProps = { renderedCard: FileCardProps; getLatestCard: () => FileCardProps };
