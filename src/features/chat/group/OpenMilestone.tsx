import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Pencil from 'lucide-react-native/icons/pencil';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import { TryAgain } from '#/components/waiting/TryAgain';
import { isUnsent, type Outcome } from '#/core/data/operation';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import type { ChatMilestone, MilestoneTask } from '../records';
import {
  addSingleMilestoneTask,
  type ChangedTask,
  deleteMilestoneTask,
  editMilestone,
  getMilestoneTasks,
  toggleTask,
} from '../requests/milestones';
import { AddLine } from './AddLine';
import { MilestoneCard } from './MilestoneCard';

interface Props {
  milestone: ChatMilestone;
  userId: number;
  /** Runs one action at a time: further ones are ignored until it ends. */
  run: (work: () => Promise<void>) => void;
  onChange: (change: Partial<ChatMilestone>) => void;
  /** Called after a change whose result the platform didn't return. */
  onReload: () => Promise<void>;
  onDelete: () => void;
  onClose: () => void;
}

/** A milestone with its tasks, which the user can complete and add. In edit mode they can be removed. */
export function OpenMilestone({ milestone, userId, run, onChange, onReload, onDelete, onClose }: Props) {
  const dispatch = useDispatch();
  const { token, business } = useApp();
  const { id } = milestone;
  const tasks = usePager(null, () => dispatch(getMilestoneTasks(id, token)), id);
  const [title, setTitle] = useState('');
  /** The new name in edit mode, otherwise null. */
  const [name, setName] = useState<string | null>(null);
  const isEditing = name !== null;

  const isStillOpen = useStillOpen();
  /**
   * Reloads the milestones first, then the tasks if this milestone still exists. Otherwise loading its tasks
   * would fail, and that error would hide why an action was refused.
   */
  async function readAnew() {
    await onReload();
    if (isStillOpen()) await tasks.refresh();
  }

  /**
   * Shows a change as the platform returned it, or reloads everything. Also reloads after a failure: the change
   * may have been made, and a second try would undo or repeat it.
   */
  async function follow(
    outcome: Outcome<ChangedTask>,
    change: (rows: MilestoneTask[], task: MilestoneTask) => MilestoneTask[],
  ) {
    if (outcome.kind !== 'ok') {
      if (!isUnsent(outcome)) readAnew();
      return;
    }
    const { task, tasks_completed } = outcome.data;
    if (!task || tasks_completed === undefined) {
      await readAnew();
      return;
    }
    onChange({ tasks_completed });
    tasks.change(rows => change(rows, task));
  }

  const add = () => {
    if (!title) return notify.alert('Error', 'Please enter a task name');
    run(async () => {
      const outcome = await dispatch(addSingleMilestoneTask(id, userId, title, token));
      // Clear the field only if the user hasn't started to type the next task.
      if (outcome.kind === 'ok') setTitle(current => (current === title ? '' : current));
      await follow(outcome, (rows, added) => [...rows, { ...added, completed: 0 }]);
    });
  };

  const toggle = (task: MilestoneTask) =>
    run(async () => {
      const outcome = await dispatch(toggleTask(task.id, token));
      await follow(outcome, (rows, { completed }) =>
        rows.map(row => (row.id === task.id ? { ...row, completed } : row)),
      );
    });

  const remove = (task: MilestoneTask) =>
    run(async () => {
      const outcome = await dispatch(deleteMilestoneTask(task.id, token));
      const removed = outcome.kind === 'ok' ? { ...outcome, data: { ...outcome.data, task } } : outcome;
      await follow(removed, rows => rows.filter(row => row.id !== task.id));
    });

  const save = () =>
    run(async () => {
      const outcome = await dispatch(editMilestone(id, name ?? '', token));
      if (outcome.kind !== 'ok') return;
      onChange({ name: name ?? '' });
      setName(null);
    });

  return (
    <Form onSubmit={add}>
      <MilestoneCard
        milestone={milestone}
        isOpen
        onPress={onClose}
        nameField={
          isEditing ? (
            <TextInput
              autoFocus
              aria-label="Name"
              placeholder="Name"
              isName
              value={name}
              onChangeText={setName}
              style={CommonStyles.textInputStyle}
            />
          ) : undefined
        }
        action={
          isEditing ? (
            <IconButton icon={X} label={`Delete ${milestone.name}`} onPress={onDelete} />
          ) : (
            <IconButton
              icon={Pencil}
              size={20}
              label={`Edit ${milestone.name}`}
              onPress={() => setName(milestone.name)}
            />
          )
        }
      />
      <View style={styles.panel}>
        {tasks.status === 'loading' && <Loader />}
        {tasks.status === 'failed' && <TryAgain onPress={tasks.refresh} />}
        {tasks.status !== 'loading' && tasks.status !== 'failed' && (
          <>
            <TextInput
              aria-label="Task title"
              placeholder="Task title"
              isName
              value={title}
              onChangeText={setTitle}
              returnKeyType="go"
              onSubmitEditing={add}
              style={CommonStyles.textInputStyle}
            />
            <AddLine label="Add Item" onPress={add} />
            <Text style={styles.heading}>Completed</Text>
            {tasks.rows.map(task => (
              <View key={task.id} style={styles.task}>
                {isEditing ? (
                  <>
                    <Text style={styles.taskName}>{task.name}</Text>
                    <IconButton icon={X} label={`Remove ${task.name}`} onPress={() => remove(task)} />
                  </>
                ) : (
                  <Tick task={task} onPress={() => toggle(task)} />
                )}
              </View>
            ))}
            {isEditing && (
              <Button
                label="SAVE CHANGES"
                color={business.color_main_hex}
                onPress={save}
                style={styles.save}
              />
            )}
          </>
        )}
      </View>
    </Form>
  );
}

function Tick({ task, onPress }: { task: MilestoneTask; onPress: () => void }) {
  const { color_main_hex } = useApp().business;
  const isDone = task.completed !== 0;
  return (
    <Touchable
      role="checkbox"
      aria-label={task.name}
      aria-checked={isDone}
      onPress={onPress}
      style={styles.tick}
    >
      <Text style={styles.taskName}>{task.name}</Text>
      <View style={styles.mark}>
        {isDone ? (
          // Its white outline can't be seen on the card, so it has to be larger than the empty circle.
          <CircleCheck size={29} color={Colors.WHITE} fill={color_main_hex} />
        ) : (
          <Circle size={24} color={Colors.GREY_2} />
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  panel: {
    gap: 4,
    padding: 16,
    paddingTop: 4,
    borderBottomLeftRadius: 10,
    borderBottomRightRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  heading: { ...CommonStyles.heeboMedium, marginTop: 8, fontSize: 14, color: Colors.GREY_2 },
  task: { flexDirection: 'row', alignItems: 'center' },
  tick: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  taskName: { flex: 1, paddingVertical: 8, fontSize: 15, lineHeight: 21 },
  mark: { width: 44, alignItems: 'center' },
  save: { marginTop: 12 },
});
