import type { DimensionValue } from 'react-native';
import { Circle, Path, Svg } from 'react-native-svg';

interface Props {
  /** "quenzo" is the application's own mark, "orvan" the retailer's, "velmo" the platform's. */
  name: 'quenzo' | 'orvan' | 'velmo';
  width: DimensionValue;
  height: DimensionValue;
}

/** The marks are simple shapes of our own. */
export function Logo({ name, width, height }: Props) {
  return (
    <Svg viewBox="0 0 100 100" width={width as string} height={height as string} aria-label={name} role="img">
      {name === 'quenzo' && (
        <>
          <Circle cx={48} cy={48} r={30} fill="none" stroke="#ffffff" strokeWidth={12} />
          <Path d="M58 58 L84 84" stroke="#F7CA19" strokeWidth={13} strokeLinecap="round" />
        </>
      )}
      {name === 'orvan' && (
        <>
          <Circle cx={50} cy={50} r={34} fill="none" stroke="#ffffff" strokeWidth={10} />
          <Path d="M50 28 C64 46 64 58 50 66 C36 58 36 46 50 28 Z" fill="#ea0b54" />
        </>
      )}
      {name === 'velmo' && (
        <Path
          d="M16 22 L50 80 L84 22"
          fill="none"
          stroke="#ea0b54"
          strokeWidth={17}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
    </Svg>
  );
}
