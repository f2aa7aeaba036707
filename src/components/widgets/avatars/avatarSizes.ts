const sizeNames = ['smallest', 'smaller', 'small', 'normal', 'large', 'larger', 'largest'] as const;
export type AvatarSize = (typeof sizeNames)[number];
export type SizeContext = 'normal' | 'emphasized';

const createSizes = (...sizes: number[]) =>
  Object.fromEntries(sizeNames.map((sizeName, index) => [sizeName, sizes[index]])) as Record<AvatarSize, number>;

/** Width and height of avatars in points. */
export const AvatarSizes: Record<SizeContext, Record<AvatarSize, number>> = {
  normal: createSizes(18, 24, 30, 36, 42, 48, 54),
  emphasized: createSizes(60, 76, 92, 108, 126, 144, 160),
};

/** Width and height of the logo that replaces a missing picture. */
export const LogoSize: Record<SizeContext, Record<AvatarSize, number>> = {
  normal: createSizes(12, 16, 16, 20, 24, 28, 32),
  emphasized: createSizes(40, 44, 48, 52, 56, 60, 64),
};
