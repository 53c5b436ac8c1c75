import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet } from 'react-native';
import { IconButton } from '../IconButton';
import { Colors } from '../theme';

interface Props {
  current: number;
  count: number;
  onTurn: (page: number) => void;
}

/** Buttons to turn the pages in browsers, where a mouse can't swipe. */
export function PageTurns({ current, count, onTurn }: Props) {
  const button = { size: 32, color: Colors.WHITE };
  return (
    <>
      {current > 0 && (
        <IconButton
          {...button}
          icon={ChevronLeft}
          label="Previous"
          onPress={() => onTurn(current - 1)}
          style={[styles.turn, styles.previous]}
        />
      )}
      {current < count - 1 && (
        <IconButton
          {...button}
          icon={ChevronRight}
          label="Next"
          onPress={() => onTurn(current + 1)}
          style={[styles.turn, styles.next]}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  turn: {
    position: 'absolute',
    top: '50%',
    marginTop: -22,
    borderRadius: 22,
    backgroundColor: Colors.BACKDROP,
  },
  previous: { left: 4 },
  next: { right: 4 },
});
