import Svg, { Circle } from 'react-native-svg';
import { useApp } from '#/core/user/appContext';
import { Colors } from '../theme';

interface Props {
  /** In percent. */
  share: number;
  size?: number;
}

/** A ring that shows progress. */
export function Doughnut({ share, size = 56 }: Props) {
  const { color_main_hex } = useApp().business;
  const strokeWidth = Math.round(size * 0.23);
  const r = (size - strokeWidth) / 2;
  const around = 2 * Math.PI * r;
  const done = (Math.min(Math.max(share, 0), 100) / 100) * around;
  const ring = { cx: size / 2, cy: size / 2, r, strokeWidth, fill: 'none' };
  return (
    <Svg width={size} height={size} style={{ transform: [{ rotate: '-90deg' }] }}>
      <Circle {...ring} stroke={Colors.GROUND} />
      {done > 0 && <Circle {...ring} stroke={color_main_hex} strokeDasharray={[done, around]} />}
    </Svg>
  );
}
