/** The corners of Orvan's bird on a field of 256 by 140: x, y, and both Bézier handles (in, out). */
const corners = [
  [128, 20, -8, 2, 8, 2],
  [150, 46, -4, -6, 10, -2],
  [196, 26, -14, 6, 16, -6],
  [250, 16, -12, 4, -2, 16],
  [214, 62, 10, -14, -10, 8],
  [172, 86, 14, -6, -12, 6],
  [146, 124, 2, -12, -8, -10],
  [110, 124, 8, -10, -2, -12],
  [84, 86, 12, 6, -14, -6],
  [42, 62, 10, 8, -10, -14],
  [6, 16, 2, 16, 12, 4],
  [60, 26, -16, -6, 14, 6],
  [106, 46, -10, -2, 4, -6],
] as const;

export const ORVAN_RED = '#ec1651';
export const ORVAN_FIELD = { width: 256, height: 140 };

/** The outline in Lottie's format. */
export const orvanOutline = {
  c: true,
  v: corners.map(([x, y]) => [x, y]),
  i: corners.map(([, , x, y]) => [x, y]),
  o: corners.map(([, , , , x, y]) => [x, y]),
};

/** The outline as an SVG path. */
export const orvanPath = corners
  .map(([x, y, , , outX, outY], index) => {
    const [nextX, nextY, inX, inY] = corners[(index + 1) % corners.length] ?? corners[0];
    const start = index === 0 ? `M${x} ${y}` : '';
    return `${start}C${x + outX} ${y + outY} ${nextX + inX} ${nextY + inY} ${nextX} ${nextY}`;
  })
  .join('');
