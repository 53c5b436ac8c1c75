import Svg, { Circle } from 'react-native-svg';
import { Colors } from '#/components/theme';
import { useApp } from '#/core/appContext';

const SIZE = 56;
const WIDTH = 13;
const RADIUS = (SIZE - WIDTH) / 2;
const AROUND = 2 * Math.PI * RADIUS;

/** A ring that fills with the share that is done, in percent. */
export function Doughnut({ share }: { share: number }) {
  const { color_main_hex } = useApp().business;
  const done = (Math.min(Math.max(share, 0), 100) / 100) * AROUND;
  const ring = { cx: SIZE / 2, cy: SIZE / 2, r: RADIUS, strokeWidth: WIDTH, fill: 'none' };
  return (
    <Svg width={SIZE} height={SIZE} style={{ transform: [{ rotate: '-90deg' }] }}>
      <Circle {...ring} stroke={Colors.GROUND} />
      {done > 0 && <Circle {...ring} stroke={color_main_hex} strokeDasharray={[done, AROUND]} />}
    </Svg>
  );
}
