import Pencil from 'lucide-react-native/icons/pencil';
import Trash from 'lucide-react-native/icons/trash-2';
import UserPlus from 'lucide-react-native/icons/user-plus';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { IconButton } from '#/components/IconButton';
import { Footer } from '#/components/layout/Footer';
import { EmptyList } from '#/components/lists/EmptyList';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useReloadOnChange } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { isEquivalent } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { useShown } from '#/core/navigation/useShown';
import { useApp } from '#/core/user/appContext';
import { withTimeout } from '#/core/withTimeout';
import type { NextOfKin, NextOfKinEntry } from '../records';
import { addNextOfKin, editNextOfKin, getNextOfKin, removeNextOfKin } from '../requests/nextOfKin';
import { Caption } from './Caption';
import { FriendForm } from './FriendForm';
import { formatPhone } from './friend';

interface Props {
  title: string;
  /** The whole title has one colour. */
  plain?: boolean;
  intro: string;
  /** The title of the form; by default that of the page. */
  formTitle?: string;
  /** The form for a new friend has a field for the surname. */
  asksSurname?: boolean;
  isSaving?: boolean;
  onClose: () => void;
  /** Shown between the introduction and the friends. */
  children?: ReactNode;
}

const includes = (list: NextOfKin[], entry: NextOfKinEntry) =>
  list.some(friend => isEquivalent({ ...friend, ...entry }, friend));

/** The friends whom the platform notifies of an SOS. The user can add, edit and remove them. */
export function FriendsPage({
  title,
  plain,
  intro,
  formTitle = title,
  asksSurname = false,
  isSaving,
  onClose,
  children,
}: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const friends = useLoad(() => dispatch(getNextOfKin(token)));
  useReloadOnChange(['friends'], friends.reload);
  /** Set while the form is open. Without `friend` it adds a new one. */
  const [edited, edit, close] = useShown<{ friend?: NextOfKin }>();
  const friend = edited?.friend;

  /** After a failure, the friends on the screen count as the newest: the number for an emergency must not wait. */
  const loadList = async () => {
    const read = await withTimeout(getNextOfKin.ask(token));
    if (read?.kind !== 'ok') return friends.data ?? [];
    friends.change(() => read.data);
    return read.data;
  };

  const loadFriend = async (known: NextOfKin) => {
    // If another device has removed the friend, the platform tells the user when they save it.
    const newest = (await loadList()).find(({ id }) => id === known.id) ?? known;
    // A friend always has a name, a relation and a number. If the response lacks one, saving must not erase it.
    const present = Object.entries(newest).filter(([, value]) => value);
    return { ...known, ...Object.fromEntries(present) };
  };

  /** The response to a new friend was lost, so the list on the screen may lack that friend. */
  const isUnsure = useRef(false);

  const save = async (entry: NextOfKinEntry) => {
    // A new friend may be there already, because the response to an earlier try was lost. All others are sent at once.
    const mayBeThere = isUnsure.current || !friends.data || includes(friends.data, entry);
    if (!friend && mayBeThere && includes(await loadList(), entry)) return true;
    const outcome = await dispatch(
      friend ? editNextOfKin(entry, friend.id, token) : addNextOfKin(entry, token),
    );
    if (!friend && outcome.kind === 'failed') isUnsure.current = true;
    if (outcome.kind !== 'ok') return false;
    const saved = outcome.data;
    if (saved && friend) friends.change(list => list.map(other => (other.id === saved.id ? saved : other)));
    else if (saved) friends.change(list => [...list.filter(({ id }) => id !== saved.id), saved]);
    return true;
  };
  const [remove, isRemoving] = useSubmit(async ({ id }: NextOfKin) => {
    const outcome = await dispatch(removeNextOfKin(id, token));
    if (outcome.kind === 'ok') friends.change(list => list.filter(other => other.id !== id));
  });

  return (
    <>
      <ModalScreen
        visible
        title={title}
        plain={plain}
        onClose={onClose}
        scrolls
        isBusy={isRemoving}
        isSaving={isSaving}
        contentStyle={styles.page}
        footer={
          <Footer>
            <Button label="Add a Rescue Friend" kind="primary" icon={UserPlus} onPress={() => edit({})} />
          </Footer>
        }
      >
        <Text style={styles.intro}>{intro}</Text>
        {children}
        <Caption text="NEXT OF KIN" />
        <Loaded record={friends}>
          {list =>
            list.length > 0 ? (
              <View role="list">
                {list.map(shown => (
                  <FriendRow
                    key={shown.id}
                    friend={shown}
                    onEdit={() => edit({ friend: shown })}
                    onRemove={() => remove(shown)}
                  />
                ))}
              </View>
            ) : (
              <EmptyList text="No rescue friend added" />
            )
          }
        </Loaded>
      </ModalScreen>
      {edited && (
        <FriendForm
          title={formTitle}
          friend={friend}
          loadFriend={loadFriend}
          asksSurname={asksSurname}
          save={save}
          onClose={close}
        />
      )}
    </>
  );
}

interface RowProps {
  friend: NextOfKin;
  onEdit: () => void;
  onRemove: () => void;
}

function FriendRow({ friend: { name, relationship, contact_number }, onEdit, onRemove }: RowProps) {
  return (
    <ListRow
      title={name}
      detail={relationship}
      end={
        <>
          <IconButton icon={Pencil} size={20} label={`Edit ${name}`} onPress={onEdit} />
          <IconButton
            icon={Trash}
            size={20}
            label={`Remove ${name}`}
            color={Colors.ERROR}
            onPress={onRemove}
          />
        </>
      }
    >
      <Text style={styles.number}>{formatPhone(contact_number)}</Text>
    </ListRow>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16, paddingVertical: 20 },
  intro: { paddingHorizontal: 16, fontSize: 15, lineHeight: 21 },
  number: { fontSize: 14, lineHeight: 20 },
});
