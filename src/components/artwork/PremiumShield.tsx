import { Path, Svg } from 'react-native-svg';
import { Colors } from '../theme';

/** The icon of everything that belongs to the premium membership. */
export function PremiumShield({ size = 24, color = Colors.BLACK }: { size?: number; color?: string }) {
  return (
    <Svg viewBox="0 0 24 24" width={size} height={size} aria-hidden>
      <Path
        fill={color}
        fillRule="evenodd"
        d="M12 1L21 4.5V11C21 17 17 21 12 23C7 21 3 17 3 11V4.5ZM6.8 7.5H9.6L12 13.5L14.4 7.5H17.2L13.4 17H10.6Z"
      />
    </Svg>
  );
}
