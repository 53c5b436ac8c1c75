import QrCode from 'lucide-react-native/icons/qr-code';
import { Button } from '#/components/Button';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useReturn } from '#/core/navigation/useReturn';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { IdCard } from '../idCards/IdCard';
import { deleteIdentifier, getIdentifiers } from '../idCards/requests';
import type { UserIdentifier } from '../records';

const link = () => router.open('addnewcards');

/** The cards of libraries, schools and gyms that the user has linked. */
export default function MyIdCards() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(1, page => dispatch(getIdentifiers(page, token)));
  useReturn(pager.refresh);

  const [remove, isRemoving] = useSubmit(async ({ id }: UserIdentifier) => {
    const outcome = await dispatch(deleteIdentifier(id, token));
    if (outcome.kind === 'ok') notify.toast(outcome.data);
    // The card may have been removed on another device, so reload the list.
    if (outcome.kind === 'ok' || (outcome.kind === 'refused' && outcome.status)) pager.refresh();
  });

  return (
    <Screen
      title="My ID Cards"
      plain
      isBusy={isRemoving}
      footer={
        <Footer>
          <Button label="ADD NEW CARD" kind="accent" icon={QrCode} onPress={link} />
        </Footer>
      }
    >
      <PagedList pager={pager} empty="" renderRow={card => <IdCard card={card} onRemove={remove} />} />
    </Screen>
  );
}
