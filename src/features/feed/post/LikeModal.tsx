import { StyleSheet } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { EmptyPage } from '#/components/lists/EmptyList';
import { List } from '#/components/lists/List';
import { ListRow } from '#/components/lists/ListRow';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useApp } from '#/core/user/appContext';
import { getLikers } from '../requests/posts';
import { Person } from './Person';

interface Props {
  postId: number;
  onClose: () => void;
}

/** The people who gave a post a coin. */
export function LikeModal({ postId, onClose }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const likers = useLoad(() => dispatch(getLikers(postId, token)), postId);
  return (
    <ModalScreen visible onClose={onClose} title="Querls">
      <Loaded record={likers}>
        {rows => (
          <List
            style={styles.list}
            data={rows}
            renderRow={({ name, likerImageName }) => (
              <ListRow title={name} start={<Person image={likerImageName} />} />
            )}
            ListEmptyComponent={<EmptyPage text="No querls found" />}
          />
        )}
      </Loaded>
    </ModalScreen>
  );
}

const styles = StyleSheet.create({ list: { flex: 1 } });
