const steps = ['smallest', 'smaller', 'small', 'normal', 'large', 'larger', 'largest'] as const;
export type AvatarSize = (typeof steps)[number];
export type SizeContext = 'normal' | 'emphasized';

const table = (...sides: number[]) =>
  Object.fromEntries(steps.map((step, index) => [step, sides[index]])) as Record<AvatarSize, number>;

/** The side of an avatar in points. */
export const AvatarSizes: Record<SizeContext, Record<AvatarSize, number>> = {
  normal: table(18, 24, 30, 36, 42, 48, 54),
  emphasized: table(60, 76, 92, 108, 126, 144, 160),
};

/** The side of the logo that stands in for a missing picture. */
export const LogoSize: Record<SizeContext, Record<AvatarSize, number>> = {
  normal: table(12, 16, 16, 20, 24, 28, 32),
  emphasized: table(40, 44, 48, 52, 56, 60, 64),
};
