/** The picture's place in its frame: moved from the middle by `x` and `y`, then scaled around its own middle. */
export interface Zoom {
  scale: number;
  x: number;
  y: number;
}

interface Size {
  width: number;
  height: number;
}

export interface Point {
  x: number;
  y: number;
}

export const NOT_ZOOMED: Zoom = { scale: 1, x: 0, y: 0 };

const LARGEST = 5;

const within = (value: number, most: number) => Math.min(Math.max(value, -most), most);

/** Limits a zoom, so that the picture always fills its frame. */
export function limitZoom({ scale, x, y }: Zoom, { width, height }: Size): Zoom {
  const held = Math.min(Math.max(scale, 1), LARGEST);
  const room = (held - 1) / 2;
  return { scale: held, x: within(x, room * width), y: within(y, room * height) };
}

/** Scales by `factor` and moves the point at `from` to `to`. Both points count from the frame's middle. */
export function pinch(start: Zoom, factor: number, from: Point, to: Point, frame: Size): Zoom {
  const scale = Math.min(Math.max(start.scale * factor, 1), LARGEST);
  const grown = scale / start.scale;
  return limitZoom(
    { scale, x: to.x - (from.x - start.x) * grown, y: to.y - (from.y - start.y) * grown },
    frame,
  );
}

/** For a double tap: zooms in at that point, or shows the whole picture again. */
export const toggle = (zoom: Zoom, at: Point, frame: Size): Zoom =>
  zoom.scale > 1 ? NOT_ZOOMED : pinch(zoom, 2.5, at, at, frame);
