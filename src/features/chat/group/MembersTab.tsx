import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { EmptyList } from '#/components/lists/EmptyList';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { isUnsent } from '#/core/data/operation';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { sameId } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import type { GroupChatMember } from '../records';
import { deleteGroupChatMember, getGroupChatMembers } from '../requests/members';

interface Props {
  inboxId: number;
  userId: number;
}

/** The members of a group. Admins can remove the others. */
export function MembersTab({ inboxId, userId }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(null, () => dispatch(getGroupChatMembers(inboxId, token)), inboxId);
  const isAdmin = ({ pivot }: GroupChatMember) => pivot.is_admin === 1;
  const isUser = ({ id }: GroupChatMember) => sameId(id, userId);
  const mayRemove = pager.rows.some(member => isUser(member) && isAdmin(member));

  const [remove, isRemoving] = useSubmit(async ({ id }: GroupChatMember) => {
    const outcome = await dispatch(
      deleteGroupChatMember(
        { chat_single_channel_inbox_id: inboxId, user_id: userId, user_to_remove_id: id },
        token,
      ),
    );
    if (outcome.kind === 'ok') pager.change(members => members.filter(member => !sameId(member.id, id)));
    // The member may have been removed anyway, so reload the list.
    else if (!isUnsent(outcome)) pager.refresh();
  });

  const sections = [
    { heading: 'GROUP ADMIN', members: pager.rows.filter(isAdmin) },
    { heading: 'MEMBERS', members: pager.rows.filter(member => !isAdmin(member)) },
  ];
  const rows = sections.flatMap(({ heading, members }) => [
    { id: heading, heading, member: undefined },
    ...(members.length ? members : [undefined]).map(member => ({
      id: member?.id ?? `no ${heading}`,
      heading,
      member,
    })),
  ]);
  return (
    <View style={styles.tab}>
      <PagedList
        pager={{ ...pager, rows: pager.status === 'loading' || pager.status === 'failed' ? [] : rows }}
        empty="No users found"
        renderRow={({ id, heading, member }) =>
          member ? (
            <ListRow
              title={member.name}
              start={
                <Picture
                  source={member.image_name}
                  transformation="c_fill,h_180,w_180"
                  subject="profile"
                  round={56}
                />
              }
              end={
                mayRemove &&
                !isUser(member) && (
                  <IconButton icon={X} label={`Remove ${member.name}`} onPress={() => remove(member)} />
                )
              }
            />
          ) : id === heading ? (
            <Heading text={heading} />
          ) : (
            <EmptyList text="No users found" />
          )
        }
      />
      <SpinnerOverlay loadingStatus={isRemoving} />
    </View>
  );
}

function Heading({ text }: { text: string }) {
  const { color_main_hex } = useApp().business;
  return (
    <View style={styles.heading}>
      <Text role="heading" style={[styles.headingText, { borderBottomColor: color_main_hex }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { flex: 1, backgroundColor: Colors.WHITE },
  heading: { alignItems: 'flex-start', paddingHorizontal: 16, paddingTop: 20, paddingBottom: 8 },
  headingText: { ...CommonStyles.heeboBold, fontSize: 14, paddingBottom: 2, borderBottomWidth: 2 },
});
