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
  /** A bitmap or a vector picture; either is only ever drawn as an image. */
  source?: { uri: string } | number;
  /** A drawing that fills the square it gets. */
  icon?: ComponentType<{ width: string; height: string }>;
  imgStyle?: ImageProps['style'];
  /** Laid over the tile's own style. */
  containerStyle?: StyleProp<ViewStyle>;
  labelContainerStyle?: StyleProp<ViewStyle>;
  labelTextProps?: StyledTextProps;
  disabled?: boolean;
  /** Marks it as new. */
  hasBadge?: boolean;
  /** Its place in a grid whose pictures appear one after the other. */
  index?: number;
  onPress?: () => void;
};

/** A square with a picture and a label. In a row it takes its share of the width. */
export function GridTile(props: GridTileProps) {
  const { label, source, icon, disabled, onPress, containerStyle, labelContainerStyle = styles.label } = props;
  const hasPicture = Boolean(source || icon);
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

function Picture({ source, icon: Icon, imgStyle = styles.fill, disabled, hasBadge, index }: GridTileProps) {
  const isShown = useHasElapsed(100 * (index ?? 0));

  return (
    <View aria-hidden style={[styles.picture, disabled && styles.faint]}>
      {isShown && !!source && <Image source={source} contentFit="contain" accessibilityLabel="" style={imgStyle} />}
      <View style={styles.square}>
        {isShown && !source && Icon && <Icon width="100%" height="100%" />}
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
  fill: { width: '100%', height: '100%' },
  faint: { opacity: 0.4 },
  square: { position: 'absolute', top: 0, bottom: 0, left: '17.5%', right: '17.5%' },
  badge: { position: 'absolute', top: 0, right: '-20%', width: '40%', height: '40%' },
});
