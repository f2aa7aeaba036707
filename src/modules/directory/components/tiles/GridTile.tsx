import { Image, type ImageProps } from 'expo-image';
import NewBadge from 'fluentui-emoji/icons/flat/new-button.svg';
import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { type StyledTextProps, Text } from '@/components/text/StyledText';
import { useHasElapsed } from '@/core/hooks/timers';

import { Tada } from './Tada';

export type GridTileProps = {
  label?: string;
  source?: { uri: string } | number;
  /** An icon component, for tiles without a `source`. */
  icon?: ComponentType<{ width: string; height: string }>;
  imgStyle?: ImageProps['style'];
  containerStyle?: StyleProp<ViewStyle>;
  labelContainerStyle?: StyleProp<ViewStyle>;
  labelTextProps?: StyledTextProps;
  disabled?: boolean;
  /** Whether to mark the tile as new. */
  hasBadge?: boolean;
  /** The position of the tile in a grid. The pictures of the tiles appear one after another in this order. */
  index?: number;
  onPress?: () => void;
};

/** A square button with a picture and a label. */
export function GridTile(props: GridTileProps) {
  const {
    label,
    source: imageSource,
    icon,
    disabled,
    onPress,
    containerStyle,
    labelContainerStyle = styles.label,
  } = props;
  const hasPicture = Boolean(imageSource || icon);
  return (
    <ShadowPanel disabled={disabled} onPress={onPress} style={[styles.tile, containerStyle]}>
      {hasPicture && <Picture {...props} />}
      <View style={labelContainerStyle}>
        <Text
          xClass={disabled ? ['Body3', 'gray200', 'textCenter'] : ['Body3', 'textCenter']}
          numberOfLines={hasPicture ? 1 : undefined}
          {...props.labelTextProps}
        >
          {label}
        </Text>
      </View>
    </ShadowPanel>
  );
}

function Picture({
  source: imageSource,
  icon: Icon,
  imgStyle = styles.image,
  disabled,
  hasBadge,
  index,
}: GridTileProps) {
  const delayMs = 100 * (index ?? 0);
  const hasDelayElapsed = useHasElapsed(delayMs);

  return (
    <View aria-hidden style={[styles.picture, disabled && styles.disabledPicture]}>
      {hasDelayElapsed && !!imageSource && (
        <Image source={imageSource} contentFit="contain" accessibilityLabel="" style={imgStyle} />
      )}
      <View style={styles.iconSquare}>
        {hasDelayElapsed && !imageSource && Icon && <Icon width="100%" height="100%" />}
        {hasBadge && (
          <Tada containerStyle={styles.badge}>
            <NewBadge width="100%" height="100%" />
          </Tada>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { flex: 1, aspectRatio: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  label: { width: '100%', alignItems: 'center', paddingHorizontal: 10 },
  picture: { width: '100%', aspectRatio: 1 / 0.65, marginBottom: 10 },
  image: { width: '100%', height: '100%' },
  disabledPicture: { opacity: 0.4 },
  iconSquare: { position: 'absolute', top: 0, bottom: 0, left: '17.5%', right: '17.5%' },
  badge: { position: 'absolute', top: 0, right: '-20%', width: '40%', height: '40%' },
});
