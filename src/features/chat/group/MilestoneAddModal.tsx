import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Form } from '#/components/fields/Form';
import { TextField } from '#/components/fields/TextField';
import { TextInput } from '#/components/fields/TextInput';
import { IconButton } from '#/components/IconButton';
import { Footer } from '#/components/layout/Footer';
import { CommonStyles } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import type { ChatMilestone } from '../records';
import { addMilestone, addMilestoneTask, addMissingTasks, getMilestones } from '../requests/milestones';

interface Props {
  inboxId: number;
  userId: number;
  /** The group's milestones; undefined until they are loaded. */
  known?: ChatMilestone[];
  /** Called once the milestone exists. Adding its tasks may still fail. */
  onCreated: (milestone: ChatMilestone) => void;
  onClose: () => void;
}

interface Task {
  key: number;
  name: string;
}

interface Entries {
  name: string;
  /** The text of a task that isn't in `tasks` yet. */
  taskName: string;
  tasks: Task[];
  /** Set if the milestone was created but its tasks failed, so that a retry doesn't create it twice. */
  created: ChatMilestone | null;
  /**
   * The ids of the milestones from before the first try; null until then. If the response was lost, or if
   * `known` is too old to contain the new milestone, it is the one with the same name and another id.
   */
  others: number[] | null;
}

const nothing: Entries = { name: '', taskName: '', tasks: [], created: null, others: null };

/** The form for a new milestone and its first tasks. The entries are kept until it is created. */
export function MilestoneAddModal({ inboxId, userId, known, onCreated, onClose }: Props) {
  const dispatch = useDispatch();
  const { token, business } = useApp();
  const { key, values, change, clear } = useDraft(`milestone ${inboxId}`, nothing);
  const { name, taskName, tasks, others } = values;
  /** Undefined if `known` lacks it: it was deleted, or `known` is too old. `make` finds out which. */
  const created = known ? known.find(({ id }) => id === values.created?.id) : values.created;

  const addTask = () => {
    if (!taskName) return notify.alert('Error', 'Please enter a task name');
    change({ tasks: [...tasks, { key: (tasks.at(-1)?.key ?? 0) + 1, name: taskName }], taskName: '' });
  };
  const changeTask = (key: number, name: string) =>
    change({ tasks: tasks.map(task => (task.key === key ? { key, name } : task)) });

  /**
   * Creates the milestone, or finds the one that an earlier try has created. Returns undefined if that failed, or
   * if it is unknown whether it worked.
   */
  async function make(names: string[]): Promise<ChatMilestone | undefined> {
    if (others) {
      const outcome = await dispatch(getMilestones(inboxId, token));
      if (outcome.kind !== 'ok') return;
      const made = outcome.data.rows.find(row => row.name.trim() === name.trim() && !others.includes(row.id));
      if (made) return made;
    }
    const milestone = {
      chat_single_channel_inbox_id: inboxId,
      user_id: userId,
      name,
      tasks: names.map(name => ({ name })),
    };
    const outcome = await dispatch(addMilestone(milestone, token));
    const before = others ?? known?.map(({ id }) => id) ?? [];
    change({ others: outcome.kind === 'refused' ? null : before });
    return outcome.kind === 'ok' ? outcome.data : undefined;
  }

  const isStillOpen = useStillOpen();
  /** Creates the milestone first, then adds its tasks. */
  const [create, isBusy] = useSubmit(async () => {
    const names = tasks.map(task => task.name);
    const milestone = created ?? (await make(names));
    if (!milestone) return;
    if (!created) {
      change({ created: milestone });
      onCreated(milestone);
    }
    const addTasks = values.created ? addMissingTasks : addMilestoneTask;
    const outcome = await dispatch(addTasks(milestone.id, userId, names, token));
    if (outcome.kind !== 'ok') return;
    // If the user has left and opened the group again, its list may be too old to show the milestone.
    if (!isStillOpen()) notify.toast('Your milestone has been created.');
    clear();
    onClose();
  }, key);

  return (
    <ModalScreen
      visible
      title="Create new milestone"
      plain
      scrolls
      isBusy={isBusy}
      onClose={onClose}
      contentStyle={styles.content}
      footer={
        <Footer>
          <Button label="CREATE" color={business.color_main_hex} onPress={create} />
        </Footer>
      }
    >
      <Form onSubmit={create}>
        <TextField
          autoFocus
          label="Name the milestone"
          placeholder="Name"
          isName
          editable={!created}
          value={name}
          onChangeText={name => change({ name })}
        />
        <View style={styles.line}>
          <TextField
            label="Add tasks"
            placeholder="Name"
            value={taskName}
            onChangeText={taskName => change({ taskName })}
            returnKeyType="go"
            onSubmitEditing={addTask}
            submitBehavior="submit"
            style={styles.field}
          />
          <IconButton icon={Check} label="Add the task" onPress={addTask} />
        </View>
        {tasks.map(task => (
          <View key={task.key} style={styles.line}>
            <TextInput
              aria-label="Task"
              value={task.name}
              onChangeText={text => changeTask(task.key, text)}
              style={[CommonStyles.textInputStyle, styles.field]}
            />
            <IconButton
              icon={X}
              label={`Remove ${task.name}`}
              onPress={() => change({ tasks: tasks.filter(({ key }) => key !== task.key) })}
            />
          </View>
        ))}
      </Form>
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, padding: 16 },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 4 },
  field: { flex: 1, width: 'auto' },
});
