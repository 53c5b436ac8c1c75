import { Circle, Path, Svg } from 'react-native-svg';
import { Colors } from '#/components/theme';

/** The picture above the form that deletes the account. */
export function SadFace({ size }: { size: number }) {
  return (
    <Svg viewBox="0 0 100 100" width={size} height={size} aria-hidden>
      <Circle cx={50} cy={50} r={46} fill={Colors.ACCENT} />
      <Circle cx={34} cy={42} r={6} fill={Colors.BLACK} />
      <Circle cx={66} cy={42} r={6} fill={Colors.BLACK} />
      <Path d="M32 74 Q50 56 68 74" fill="none" stroke={Colors.BLACK} strokeWidth={6} strokeLinecap="round" />
    </Svg>
  );
}
