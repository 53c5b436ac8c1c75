import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { IconButton } from '#/components/IconButton';
import { EmptyList } from '#/components/lists/EmptyList';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useApp } from '#/core/user/appContext';
import type { getAirtimeHistory } from '../slices/airtimeAndData';

export type GetHistory = typeof getAirtimeHistory;

interface Props {
  getHistory: GetHistory;
  onPick: (number: string) => void;
  onClose: () => void;
}

/** The numbers that the user has paid for before. */
export function AccountHistoryModal({ getHistory, onPick, onClose }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const history = useLoad(() => dispatch(getHistory(token)));
  return (
    <ModalCard visible onClose={onClose} label="Recently used numbers" width={0.8}>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          Recently used numbers
        </Text>
        <IconButton icon={X} label="Close" onPress={onClose} />
      </View>
      <View style={styles.numbers}>
        <Loaded record={history}>
          {({ rows }) =>
            rows.length ? (
              rows.map((number, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the platform may list a number twice
                <ListRow key={index} title={number} onPress={() => onPick(number)} />
              ))
            ) : (
              <EmptyList text="No history found" />
            )
          }
        </Loaded>
      </View>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  head: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', paddingLeft: 16 },
  title: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 17 },
  numbers: { alignSelf: 'stretch', minHeight: 80 },
});
