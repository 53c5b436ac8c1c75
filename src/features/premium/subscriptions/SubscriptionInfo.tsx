import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Clock from 'lucide-react-native/icons/clock';
import Pencil from 'lucide-react-native/icons/pencil';
import Repeat from 'lucide-react-native/icons/repeat';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#/components/Button';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import type { DebitDay, SubscriptionItem } from '../records';
import { AcceptTerms } from './AcceptTerms';
import { CancelNotice } from './CancelNotice';
import { DayChooser } from './DayChooser';
import { IconLine } from './IconLine';
import { useSubscription } from './useSubscription';

interface Props {
  subscription: SubscriptionItem;
  /** Whether it was opened from the user's own subscriptions. */
  isMine: boolean;
  /** Shown as a scene of its own, not as a dialog above the list. */
  isAlone?: boolean;
  appId: number;
  onClose: () => void;
}

/** The details of a subscription, with a button to join or to cancel it. */
export function SubscriptionInfo({ subscription, isMine, isAlone = false, appId, onClose }: Props) {
  const { selectedCountry } = useApp();
  const { bottom } = useSafeAreaInsets();
  const { terms, currency, amount, unit, subscribed, recurring, recurring_available_dates } = subscription;
  const [hasAccepted, accept] = useState(false);
  const [day, setDay] = useState<DebitDay | undefined>(
    recurring === 1 ? recurring_available_dates[0] : undefined,
  );
  const [shown, setShown] = useState<'days' | 'notice' | null>(null);
  const { pay, cancel, isBusy } = useSubscription(subscription, appId, {
    // Close the dialog when checkout opens, so that Back leads to the list. A scene of its own stays open.
    onPriced: isAlone ? () => {} : onClose,
    onCancelled: onClose,
  });

  const readTerms = () => {
    const page = { title: 'Terms and Conditions', url: terms };
    if (isAlone) return router.replace('web', page);
    onClose();
    router.open('web', page);
  };

  const canJoin = !isMine && !subscribed;
  const canCancel = isMine && subscribed;
  const footer = (
    <>
      {!isMine && Boolean(terms) && (
        <AcceptTerms hasAccepted={hasAccepted} onChange={accept} onRead={readTerms} />
      )}
      <View style={[styles.price, !canJoin && !canCancel && { paddingBottom: 12 + bottom }]}>
        <Text
          style={styles.amount}
        >{`${currency || (selectedCountry?.currency_symbol ?? '')} ${amount}`}</Text>
        <Text>{unit}</Text>
      </View>
      {canJoin && (
        <FooterButton label="JOIN" disabled={Boolean(terms) && !hasAccepted} onPress={() => pay(day)} />
      )}
      {canCancel && (
        <FooterButton label="CANCEL SUBSCRIPTION" color={Colors.ERROR} onPress={() => setShown('notice')} />
      )}
    </>
  );

  const content = (
    <>
      <ScrollView contentContainerStyle={styles.page}>
        <Description subscription={subscription} isMine={isMine} onPay={() => pay()} />
        {canJoin && day && (
          <View style={styles.day}>
            <Text style={styles.label}>PREFERRED DEBIT DAY</Text>
            <Touchable
              aria-label={`Preferred debit day: ${day.name}`}
              onPress={() => setShown('days')}
              style={styles.dayField}
            >
              <Text style={styles.dayName}>{day.name}</Text>
              <Pencil size={18} color={Colors.PRIMARY_COLOR} />
            </Touchable>
            <Explanation text={subscription.recurring_message} />
          </View>
        )}
      </ScrollView>
      {shown === 'days' && (
        <DayChooser
          days={recurring_available_dates}
          chosen={day}
          onChoose={chosen => {
            setDay(chosen);
            setShown(null);
          }}
          onClose={() => setShown(null)}
        />
      )}
      {shown === 'notice' && (
        <CancelNotice
          onContinue={() => {
            setShown(null);
            cancel();
          }}
          onClose={() => setShown(null)}
        />
      )}
    </>
  );

  const frame = { title: 'Subscription', isBusy, footer };
  return isAlone ? (
    <Screen {...frame}>{content}</Screen>
  ) : (
    <ModalScreen {...frame} visible onClose={onClose}>
      {content}
    </ModalScreen>
  );
}

interface DescriptionProps extends Pick<Props, 'subscription' | 'isMine'> {
  onPay: () => void;
}

function Description({ subscription, isMine, onPay }: DescriptionProps) {
  const { image_name, name, business, business_logo, business_logo_url, description } = subscription;
  const { date_advice, recurring, recurring_message, type, error } = subscription;
  return (
    <>
      <Picture
        source={image_name}
        transformation="c_fill,h_300,w_300"
        subject="business"
        style={styles.picture}
      />
      <Text role="heading" style={styles.name}>
        {name}
      </Text>
      <View style={styles.line}>
        {Boolean(business_logo) && <Picture source={business_logo_url} round={18} />}
        <Text>{`From ${business}`}</Text>
      </View>
      <Explanation text={description} />
      {isMine && Boolean(date_advice) && <IconLine icon={Clock} text={date_advice} />}
      {recurring === 1 ? <IconLine icon={Repeat} text="Recurring" /> : <Explanation text={type} />}
      {isMine && Boolean(error) && (
        <View style={styles.problem}>
          <IconLine icon={CircleAlert} color={Colors.ERROR} text={error} />
          <Button label="CLICK TO PAY NOW" kind="primary" onPress={onPay} />
          <Explanation text={recurring_message} />
        </View>
      )}
    </>
  );
}

/** Renders nothing for a text that the subscription doesn't have. */
const Explanation = ({ text }: { text: string }) => text !== '' && <Text style={styles.text}>{text}</Text>;

const styles = StyleSheet.create({
  page: { gap: 12, padding: 20 },
  picture: { width: 56, height: 56, borderRadius: 10 },
  name: { ...CommonStyles.heeboMedium, fontSize: 20, lineHeight: 26 },
  text: { fontSize: 15, lineHeight: 22, color: Colors.GREY_3 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  problem: {
    gap: 12,
    marginTop: 8,
    padding: 14,
    borderRadius: 12,
    backgroundColor: Colors.APP_BACKGROUND_LIGHT,
  },
  day: { gap: 8, marginTop: 12 },
  label: { ...CommonStyles.heeboMedium, fontSize: 12, color: Colors.GREY_3 },
  dayField: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 18,
    borderWidth: 1.5,
    borderRadius: 23,
  },
  dayName: { flex: 1, fontSize: 16 },
  price: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.GREY_1,
  },
  amount: { ...CommonStyles.heeboBold, fontSize: 20 },
});
