import Trash2 from 'lucide-react-native/icons/trash-2';
import { IconButton } from '#/components/IconButton';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { WebPage } from '#/components/media/WebPage';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { colorOf } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { removeOperator } from '../slices/myOperator';

/** The web page of an operator, with a button to remove the operator from the user's list. */
export default function OperatorWebView({
  selectedOperator: { id, business_name, color_main_hex, url },
  handleGetOperatorList,
}: SceneParams['operatorWebView']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const [remove, isRemoving] = useSubmit(async () => {
    const outcome = await dispatch(removeOperator(id, token));
    if (outcome.kind !== 'ok') return;
    handleGetOperatorList?.();
    if (isStillHere()) router.pop();
  });
  return (
    <Screen
      isBusy={isRemoving}
      header={
        <Header
          title={business_name}
          plain
          color={colorOf(color_main_hex)}
          action={<IconButton icon={Trash2} label={`Remove ${business_name}`} onPress={remove} />}
        />
      }
    >
      <WebPage url={url} />
    </Screen>
  );
}
