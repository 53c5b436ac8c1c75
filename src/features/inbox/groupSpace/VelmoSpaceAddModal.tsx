// No scene opens this modal: only the gallery shows it.
import Pencil from 'lucide-react-native/icons/pencil';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Form } from '#/components/fields/Form';
import { SelectMultipleInput } from '#/components/fields/SelectMultipleInput';
import { TextField } from '#/components/fields/TextField';
import { IconButton } from '#/components/IconButton';
import { FooterButton } from '#/components/layout/FooterButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { type PickedFile, usePickers } from '#/device/media';
import type { GroupMembership } from '../records';
import {
  addGroupChat,
  addGroupChatDepartmentMembershipTypesMembers,
  addGroupChatImage,
  getGroupChatDepartmentMembershipTypesMembers,
} from '../slices/groupSpace';

const TITLE = 'New VelmoSpace';

/** What the platform has saved so far, so that a retry repeats only the step that failed. */
interface MadeGroup {
  id: number;
  name: string;
  picture?: PickedFile;
}

interface Props {
  /** By default the new group's conversation opens. */
  onCreated?: (inboxId: number) => void;
  onClose: () => void;
}

/** Creates a group conversation of the app's own business: first its name and picture, then its members. */
export function VelmoSpaceAddModal({ onCreated, onClose }: Props) {
  const { account } = useApp();
  const [group, setGroup] = useState<MadeGroup>();
  const [isMade, setMade] = useState(false);
  const open = (channelInboxId: number) =>
    router.open('chat', { channelInboxId, userId: account?.id ?? 0, message: '', file: null });
  return isMade && group ? (
    <MembersStep
      groupId={group.id}
      onBack={() => setMade(false)}
      onAdded={() => {
        onClose();
        (onCreated ?? open)(group.id);
      }}
    />
  ) : (
    <DetailsStep group={group} onChange={setGroup} onMade={() => setMade(true)} onClose={onClose} />
  );
}

interface DetailsProps {
  group?: MadeGroup;
  onChange: (group: MadeGroup) => void;
  onMade: () => void;
  onClose: () => void;
}

function DetailsStep({ group, onChange, onMade, onClose }: DetailsProps) {
  const dispatch = useDispatch();
  const { account, business, token } = useApp();
  const [name, setName] = useState(group?.name ?? '');
  const [picture, setPicture] = useState(group?.picture);
  const owner = { user_id: account?.id ?? 0 };

  const { pickPhoto } = usePickers();
  const [choosePicture] = useSubmit(async () => {
    const picked = await pickPhoto({ fit: { width: 300, height: 300 }, format: 'png', base64: true });
    if (picked.kind === 'ok') setPicture(picked.data);
    if (picked.kind === 'failed') notify.alert('Error', 'Something went wrong, please try again.');
  });

  const [next, isBusy] = useSubmit(async () => {
    if (!name) {
      notify.alert('Error', 'Please enter group name');
      return;
    }
    let made = group;
    if (made?.name !== name) {
      const outcome = await dispatch(addGroupChat({ ...owner, business_id: business.id, name }, token));
      if (outcome.kind !== 'ok') return;
      made = { id: outcome.data.id, name };
      onChange(made);
    }
    if (picture?.base64 && made.picture !== picture) {
      const sent = { ...owner, chat_single_channel_inbox_id: made.id, image_base_64: picture.base64 };
      const outcome = await dispatch(addGroupChatImage(sent, token));
      if (outcome.kind !== 'ok') return;
      onChange({ ...made, picture });
    }
    onMade();
  });

  return (
    <ModalScreen visible onClose={onClose} title={TITLE}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        <Text role="heading" style={styles.heading}>
          VelmoSpace details
        </Text>
        <View style={styles.picture}>
          <View>
            <Picture source={picture?.uri} subject="group" round={80} />
            <IconButton
              icon={Pencil}
              label="Choose a picture"
              size={16}
              color={Colors.WHITE}
              onPress={choosePicture}
              style={[styles.edit, { backgroundColor: business.color_main_hex }]}
            />
          </View>
          <Text style={styles.hint}>OPTIONAL PROFILE PICTURE</Text>
        </View>
        <Form onSubmit={next} isReadyToType>
          <TextField label="NAME YOUR GROUP" placeholder="Name" value={name} onChangeText={setName} isName />
        </Form>
      </ScrollView>
      <FooterButton label="NEXT" onPress={next} />
      <SpinnerOverlay loadingStatus={isBusy} />
    </ModalScreen>
  );
}

interface MembersProps {
  groupId: number;
  onBack: () => void;
  onAdded: () => void;
}

interface Pick {
  id: number;
  value: string;
}

const nobody: Record<'departments' | 'membershipTypes' | 'members', Pick[]> = {
  departments: [],
  membershipTypes: [],
  members: [],
};

const toPicks = (rows: GroupMembership['members']): Pick[] =>
  rows.map(({ id, name, last_name }) => ({ id, value: [name, last_name].filter(Boolean).join(' ') }));

function MembersStep({ groupId, onBack, onAdded }: MembersProps) {
  const dispatch = useDispatch();
  const { account, business, token } = useApp();
  const isStillHere = useStillHere();
  const choices = useLoad(() => dispatch(getGroupChatDepartmentMembershipTypesMembers(business.id, token)));
  const { values, set } = useForm(nobody);

  const [add, isBusy] = useSubmit(async () => {
    if (Object.values(values).every(picked => !picked.length)) {
      notify.alert('Error', 'Please select at least 1 criteria');
      return;
    }
    const names = (picked: Pick[]) => picked.map(({ value }) => value);
    const added = {
      chat_single_channel_inbox_id: groupId,
      user_id: account?.id ?? 0,
      departments: names(values.departments),
      membershipTypes: names(values.membershipTypes),
      members: values.members.map(({ id }) => id),
    };
    const outcome = await dispatch(addGroupChatDepartmentMembershipTypesMembers(added, token));
    if (outcome.kind === 'ok' && isStillHere()) onAdded();
  });

  const field = (key: keyof typeof nobody, label: string, rows: GroupMembership['members']) => (
    <SelectMultipleInput
      label={label}
      items={toPicks(rows)}
      selectedItems={values[key]}
      onChangeSelectedItem={set(key)}
    />
  );
  return (
    <ModalScreen visible onClose={onBack} title={TITLE}>
      <ScrollView contentContainerStyle={styles.form}>
        <Loaded record={choices}>
          {({ departments, membership_types, members }) => (
            <>
              {field('departments', 'ADD DEPARTMENTS', departments)}
              {field('membershipTypes', 'ADD MEMBERSHIP TYPES', membership_types)}
              {field('members', 'ADD PEOPLE', members)}
            </>
          )}
        </Loaded>
      </ScrollView>
      <FooterButton label="CREATE VELMOSPACE" onPress={add} />
      <SpinnerOverlay loadingStatus={isBusy} />
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  form: { flexGrow: 1, padding: 20, gap: 20 },
  heading: { ...CommonStyles.heeboMedium, fontSize: 18 },
  picture: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  edit: { position: 'absolute', right: -14, bottom: -14, borderRadius: 22 },
  hint: { flex: 1, marginLeft: 8, fontSize: 13, color: Colors.GREY_3 },
});
