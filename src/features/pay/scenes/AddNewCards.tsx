import { useRef } from 'react';
import { Platform } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { CodeReader } from '#/components/media/CodeReader';
import { Colors } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useReturn } from '#/core/navigation/useReturn';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { linkIdentifier } from '../idCards/requests';
import { TypedCode } from '../scanner/TypedCode';

/** How long the platform's message can be read before the scene closes, in milliseconds. */
const READING_TIME = 2000;

/** Links an ID card by scanning its code. */
export default function AddNewCards() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const hasResult = useRef(false);

  const [link, isLinking] = useSubmit(async (code: string) => {
    if (hasResult.current) return;
    const outcome = await dispatch(linkIdentifier(code, token));
    if (outcome.kind === 'unauthorized' || outcome.kind === 'stale') return;
    hasResult.current = true;
    if (outcome.kind === 'ok') notify.toast(outcome.data);
    setTimeout(() => {
      if (isStillHere()) router.pop();
    }, READING_TIME);
  });
  // If another scene covers this one by then, this one closes on return: it accepts no second code.
  useReturn(() => {
    if (hasResult.current) router.pop();
  });

  return (
    <Screen title="My ID Cards" plain isBusy={isLinking} background={Colors.BLACK}>
      {Platform.OS === 'web' && <TypedCode onCode={link} />}
      <CodeReader onCode={link} />
    </Screen>
  );
}
