import dayjs from 'dayjs';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import HandCoins from 'lucide-react-native/icons/hand-coins';
import Repeat from 'lucide-react-native/icons/repeat';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useSubmit } from '#/core/forms/useSubmit';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import type { UserSubscriptionDetail } from '../records';
import { cancelHeld, getHeld, payHeld } from '../subscriptions/held';
import { IconLine } from '../subscriptions/IconLine';

/** One of the user's subscriptions, to pay or to cancel. */
export default function SubscriptionDetails({ data }: SceneParams['SubscriptionDetails']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const price = usePrice();
  const isStillHere = useStillHere();
  const id = data?.id ?? 0;
  const held = useLoad(() => dispatch(getHeld(id, token)), id);

  const [pay, isPaying] = useSubmit(async () => {
    const outcome = await dispatch(payHeld(id, token));
    if (outcome.kind === 'failed') held.reload();
    if (outcome.kind !== 'ok') return;
    // Wait until the user has read the toast, then close the scene.
    await notify.toastToEnd(outcome.data || 'Thank you!');
    if (isStillHere()) router.pop();
  }, `subscription ${id}`);

  const [cancel, isCancelling] = useSubmit(async () => {
    const outcome = await dispatch(cancelHeld(id, token));
    if (outcome.kind === 'ok')
      held.change(detail => outcome.data ?? { ...detail, recurring: false, end_date: '' });
  });

  return (
    <Screen
      title="Subscriptions"
      isBusy={isPaying || isCancelling}
      scrolls
      contentStyle={styles.page}
      footer={
        <Footer>
          <Button
            label={`${held.data ? price(held.data.amount, held.data.currency) : ''} Per Month`.trim()}
            color={Colors.PRIMARY_COLOR}
            onPress={pay}
          />
          <Button label="CANCEL SUBSCRIPTION" color={Colors.ERROR} onPress={cancel} />
        </Footer>
      }
    >
      <Loaded record={held}>{detail => <Detail detail={detail} />}</Loaded>
    </Screen>
  );
}

function Detail({ detail }: { detail: UserSubscriptionDetail }) {
  const { image_name, title, business, duration, end_date, recurring } = detail;
  const end = dayjs(end_date);
  return (
    <>
      <Picture source={image_name} transformation="c_fill,h_300,w_300" style={styles.picture} />
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <IconLine icon={HandCoins} text={`From ${business}`} />
      <Text style={styles.duration}>{`${duration}days' premium membership`}</Text>
      {end_date !== '' && end.isValid() && (
        <IconLine icon={CalendarDays} text={`Next billing date: ${end.format('DD MMMM')}`} />
      )}
      {recurring && <IconLine icon={Repeat} text="Recurring" />}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 12, padding: 20 },
  picture: { width: 100, height: 100, borderRadius: 10 },
  title: { ...CommonStyles.heeboMedium, fontSize: 20, lineHeight: 26 },
  duration: { fontSize: 13, color: Colors.GREY_2 },
});
