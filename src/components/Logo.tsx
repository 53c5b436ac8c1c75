import type { DimensionValue } from 'react-native';
import { Circle, G, Path, Svg } from 'react-native-svg';
import { ORVAN_RED, orvanPath } from './artwork/orvanMark';
import { Colors } from './theme';

interface Props {
  /** "quenzo" is the application's own logo, "orvan" that of Orvan, "velmo" the platform's. */
  name: 'quenzo' | 'orvan' | 'velmo';
  width: DimensionValue;
  height: DimensionValue;
}

const marks = {
  quenzo: (
    <>
      <Circle cx={48} cy={48} r={30} fill="none" stroke={Colors.WHITE} strokeWidth={12} />
      <Path d="M58 58 L84 84" stroke={Colors.ACCENT} strokeWidth={13} strokeLinecap="round" />
    </>
  ),
  orvan: (
    <>
      <Circle cx={50} cy={50} r={48} fill={Colors.WHITE} />
      <G transform="translate(11 29) scale(0.305)">
        <Path d={orvanPath} fill={ORVAN_RED} />
      </G>
    </>
  ),
  velmo: (
    <Path
      d="M16 22 L50 80 L84 22"
      fill="none"
      stroke="#ea0b54"
      strokeWidth={17}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  ),
};

export function Logo({ name, width, height }: Props) {
  return (
    <Svg viewBox="0 0 100 100" width={width as string} height={height as string} aria-label={name} role="img">
      {marks[name]}
    </Svg>
  );
}
