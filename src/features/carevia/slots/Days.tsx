import dayjs from 'dayjs';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { List, type ListRef } from '#/components/lists/List';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';

const WIDTH = 48;
/**
 * This many days are visible on every phone. Only these can get the keyboard focus, which could otherwise
 * never leave the endless row.
 */
const TURN = 5;
/** This many days are added whenever the end of the list comes near. */
const MORE = 60;

interface Props {
  /** "2026-12-24", like all dates here. */
  today: string;
  chosen: string | null;
  onChoose: (date: string) => void;
}

/** An endless row of days, from today on. */
export function Days({ today, chosen, onChoose }: Props) {
  const { color_main_hex } = useApp().business;
  const [count, setCount] = useState(MORE);
  const [first, setFirst] = useState(0);
  const list = useRef<ListRef<number>>(null);
  const turn = (days: number) =>
    list.current?.scrollToOffset({ offset: Math.max(0, first + days) * WIDTH, animated: true });

  return (
    <View style={[styles.card, { backgroundColor: color_main_hex }]}>
      <View style={styles.head}>
        <IconButton
          icon={ChevronLeft}
          label="Earlier days"
          color={Colors.WHITE}
          disabled={first === 0}
          onPress={() => turn(-TURN)}
        />
        <Text aria-live="polite" style={styles.month}>
          {dayjs(today).add(first, 'day').format('MMMM YYYY')}
        </Text>
        <IconButton icon={ChevronRight} label="Later days" color={Colors.WHITE} onPress={() => turn(TURN)} />
      </View>
      <List
        ref={list}
        horizontal
        showsHorizontalScrollIndicator={false}
        data={Array.from({ length: count }, (_, index) => index)}
        keyOf={day => day}
        getItemLayout={(_, index) => ({ length: WIDTH, offset: index * WIDTH, index })}
        scrollEventThrottle={32}
        onScroll={({ nativeEvent }) => setFirst(Math.max(0, Math.round(nativeEvent.contentOffset.x / WIDTH)))}
        onEndReached={() => setCount(count + MORE)}
        renderRow={index => {
          const day = dayjs(today).add(index, 'day');
          const date = day.format('YYYY-MM-DD');
          const isChosen = date === chosen;
          return (
            <Touchable
              aria-label={day.format('dddd, MMMM D, YYYY')}
              aria-pressed={isChosen}
              tabIndex={index >= first && index < first + TURN ? 0 : -1}
              accessibilityState={{ selected: isChosen }}
              onPress={() => onChoose(date)}
              style={[styles.day, isChosen && styles.chosen]}
            >
              <Text style={[styles.name, isChosen && styles.dark]}>{day.format('ddd').toUpperCase()}</Text>
              <Text style={[styles.number, isChosen && styles.chosenNumber]}>{day.format('D')}</Text>
            </Touchable>
          );
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 10, paddingBottom: 10, overflow: 'hidden' },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  month: { ...CommonStyles.heeboMedium, fontSize: 15, color: Colors.WHITE },
  day: { width: WIDTH, height: 60, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  chosen: { backgroundColor: Colors.WHITE },
  name: { fontSize: 11, lineHeight: 16, color: Colors.WHITE },
  number: { fontSize: 16, lineHeight: 26, color: Colors.WHITE },
  dark: { color: Colors.BLACK },
  chosenNumber: { ...CommonStyles.heeboBold, fontSize: 21, color: Colors.BLACK },
});
