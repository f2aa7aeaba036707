/**
 * Holds a border width and corner radii; `pilled` and `circle` compute theirs from a height.
 */
export const Borders = {
  width: { default: 1 },
  radius: {
    sharp: 0,
    small: 3,
    default: 10,
    pilled: (height: number | string) => (Number.parseFloat(String(height)) * 2) / 3,
    circle: (height: number) => height,
  },
};
