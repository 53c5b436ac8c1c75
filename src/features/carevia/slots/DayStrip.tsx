import dayjs from 'dayjs';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EmptyList } from '#/components/lists/EmptyList';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import type { Outcome } from '#/core/data/operation';
import { useLoad } from '#/core/data/useLoad';
import { useApp } from '#/core/user/appContext';
import { useNow } from '#/device/useNow';
import type { Slot } from '../records';
import { Days } from './Days';
import { PlatformClock } from './PlatformClock';

interface Props {
  /** Loads the free slots of a day. */
  load: (date: string) => Promise<Outcome<string[]>>;
  chosen: Slot | null;
  /** Called with null when the user taps a day, and when the selected day has passed. */
  onChoose: (slot: Slot | null) => void;
  /** The label of a slot's button; by default its time in the platform's time zone. */
  labelOf?: (slot: Slot) => string;
  /** The text for a day without free slots. */
  empty: string;
}

/** Selects a day, from today on, and one of its free slots. */
export function DayStrip({ load, chosen, onChoose, ...slots }: Props) {
  const today = dayjs(useNow()).format('YYYY-MM-DD');
  // `turn` changes with each tap, also on the same day, to reload the slots: some may be taken by then.
  const [day, setDay] = useState({ date: chosen?.date ?? '', turn: 0 });
  const chooseDay = (date: string) => {
    setDay({ date, turn: day.turn + 1 });
    onChoose(null);
  };
  // The selected day may have passed while the phone was asleep.
  const isOver = day.date !== '' && day.date < today;
  useEffect(() => {
    if (isOver) onChoose(null);
  }, [isOver, onChoose]);
  return (
    <View>
      <Text role="heading" style={[styles.heading, styles.title]}>
        Appointment Date
      </Text>
      <Days today={today} chosen={day.date} onChoose={chooseDay} />
      <View style={styles.heading}>
        <Text role="heading" style={styles.title}>
          Timeslots
        </Text>
        {!slots.labelOf && <PlatformClock />}
      </View>
      <View style={styles.slots}>
        {day.date && !isOver ? (
          <Slots key={day.turn} date={day.date} load={load} chosen={chosen} onChoose={onChoose} {...slots} />
        ) : (
          <EmptyList text="No date selected" />
        )}
      </View>
    </View>
  );
}

function Slots({ date, load, chosen, onChoose, labelOf, empty }: Props & { date: string }) {
  const { color_main_hex } = useApp().business;
  const free = useLoad(() => load(date));
  return (
    <Loaded record={free}>
      {times =>
        times.length ? (
          <View style={styles.row}>
            {times.map(time => {
              const isChosen = chosen?.date === date && chosen.time === time;
              return (
                <Touchable
                  key={time}
                  aria-pressed={isChosen}
                  accessibilityState={{ selected: isChosen }}
                  onPress={() => onChoose({ date, time })}
                  style={[styles.slot, isChosen && { backgroundColor: color_main_hex }]}
                >
                  <Text style={[styles.time, isChosen && styles.chosen]}>
                    {labelOf?.({ date, time }) ?? time}
                  </Text>
                </Touchable>
              );
            })}
          </View>
        ) : (
          <EmptyList text={empty} />
        )
      }
    </Loaded>
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: 16, marginBottom: 8 },
  title: { ...CommonStyles.heeboBold, fontSize: 15 },
  /** Reserves space, so that the content below doesn't jump while the slots load. */
  slots: { minHeight: 112 },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  slot: {
    minWidth: 92,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: 8,
    backgroundColor: Colors.GREY_1,
  },
  time: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  chosen: { ...CommonStyles.heeboBold, color: Colors.WHITE },
});
