import Trash2 from 'lucide-react-native/icons/trash-2';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { NoticeCard } from '#/components/dialogs/NoticeCard';
import { IconButton } from '#/components/IconButton';
import { PagedList } from '#/components/lists/PagedList';
import { Colors } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { isUnsent } from '#/core/data/operation';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useApp } from '#/core/user/appContext';
import type { ChatMilestone } from '../records';
import { deleteMilestone, getMilestones } from '../requests/milestones';
import { AddLine } from './AddLine';
import { MilestoneAddModal } from './MilestoneAddModal';
import { MilestoneCard } from './MilestoneCard';
import { OpenMilestone } from './OpenMilestone';

interface Props {
  inboxId: number;
  userId: number;
}

/** The milestones of a group. One can be open at a time. */
export function MilestonesTab({ inboxId, userId }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(null, () => dispatch(getMilestones(inboxId, token)), inboxId);
  const [openId, setOpenId] = useState<number | null>(null);
  const [isAdding, setAdding] = useState(false);
  const [unwanted, setUnwanted] = useState<ChatMilestone | null>(null);
  const [run, isBusy] = useSubmit((work: () => Promise<void>) => work());

  const remove = ({ id }: ChatMilestone) =>
    run(async () => {
      const outcome = await dispatch(deleteMilestone(id, token));
      if (outcome.kind === 'ok') pager.change(milestones => milestones.filter(item => item.id !== id));
      // The milestone may have been deleted anyway, so reload the list.
      else if (!isUnsent(outcome)) pager.refresh();
    });

  const refresh = () => {
    setOpenId(null);
    return pager.refresh();
  };

  return (
    <View style={styles.tab}>
      <PagedList
        pager={{ ...pager, refresh }}
        empty="No milestones found"
        contentStyle={styles.list}
        renderRow={milestone =>
          milestone.id === openId ? (
            <View>
              <OpenMilestone
                milestone={milestone}
                userId={userId}
                run={run}
                onChange={change =>
                  pager.change(current =>
                    current.map(other => (other.id === milestone.id ? { ...other, ...change } : other)),
                  )
                }
                onReload={pager.refresh}
                onDelete={() => setUnwanted(milestone)}
                onClose={() => setOpenId(null)}
              />
            </View>
          ) : (
            <MilestoneCard
              milestone={milestone}
              onPress={() => setOpenId(milestone.id)}
              action={
                <IconButton
                  icon={X}
                  label={`Delete ${milestone.name}`}
                  onPress={() => setUnwanted(milestone)}
                />
              }
            />
          )
        }
      />
      <View style={styles.footer}>
        <AddLine label="Create new milestone" onPress={() => setAdding(true)} />
      </View>
      {isAdding && (
        <MilestoneAddModal
          inboxId={inboxId}
          userId={userId}
          known={pager.status === 'loading' || pager.status === 'failed' ? undefined : pager.rows}
          onCreated={milestone =>
            // A list that was loaded meanwhile may already contain the milestone.
            pager.change(current => [...current.filter(({ id }) => id !== milestone.id), milestone])
          }
          onClose={() => setAdding(false)}
        />
      )}
      <NoticeCard
        visible={unwanted !== null}
        onClose={() => setUnwanted(null)}
        heading="DELETE MILESTONE"
        message={
          'You are about to delete this milestone. Uncompleted tasks will also be deleted. Do you want to continue'
        }
        emphasis="heading"
        badge={<Trash2 size={36} color={Colors.BLACK} />}
        buttons={[
          { label: 'CANCEL', kind: 'outline', onPress: () => setUnwanted(null) },
          {
            label: 'DELETE',
            onPress: () => {
              setUnwanted(null);
              if (unwanted) remove(unwanted);
            },
          },
        ]}
      />
      <SpinnerOverlay loadingStatus={isBusy} />
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { flex: 1, backgroundColor: Colors.GROUND },
  list: { paddingTop: 16, paddingHorizontal: 16, gap: 12 },
  footer: { paddingHorizontal: 16, paddingVertical: 4, backgroundColor: Colors.WHITE },
});
