import Video from 'lucide-react-native/icons/video';
import { StyleSheet, View } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { PaymentPage } from '../booking/PaymentPage';
import { useBookingPayment } from '../booking/useBookingPayment';
import { getPaymentMethods } from '../requests/booking';

/** The last step of a booking: the page of a payment method takes the money and creates the appointment. */
export default function ConsultPaymentContainer(booking: SceneParams['consultPaymentContainer']) {
  const dispatch = useDispatch();
  const { color_main_hex } = useApp().business;
  const methods = useLoad(() => dispatch(getPaymentMethods()));
  const { url, pay, end, isEnding } = useBookingPayment(booking);

  return (
    <Screen title="Payment" scrolls contentStyle={styles.content} isBusy={isEnding}>
      <View style={[styles.card, styles.price]}>
        <Video size={36} color={color_main_hex} />
        <Text style={styles.what}>Video Consultation</Text>
        <Text style={[styles.amount, { color: color_main_hex }]}>{booking.doctor.formattedPrice}</Text>
      </View>
      <Loaded record={methods}>
        {rows => (
          <View style={styles.methods}>
            {rows.map((method, index) => {
              const name = `Payment method ${index + 1}`;
              return (
                <Touchable
                  key={method.new_redirect_url}
                  aria-label={name}
                  onPress={() => void pay(method)}
                  style={[styles.card, styles.method]}
                >
                  <Picture
                    source={method.image_url}
                    fit="contain"
                    fallback={<Text style={styles.name}>{name}</Text>}
                    style={styles.picture}
                  />
                </Touchable>
              );
            })}
          </View>
        )}
      </Loaded>
      {url && <PaymentPage url={url} onOutcome={end} onClose={hasLoaded => void end(null, hasLoaded)} />}
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, gap: 16, padding: 16 },
  card: { ...CommonStyles.iosShadow, borderRadius: 10, padding: 14, backgroundColor: Colors.WHITE },
  price: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  what: { ...CommonStyles.heeboMedium, flexGrow: 1, fontSize: 15 },
  amount: { ...CommonStyles.heeboBold, fontSize: 17 },
  methods: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  method: { flexGrow: 1, flexBasis: '40%', maxWidth: '48%' },
  picture: { height: 96 },
  name: { textAlign: 'center' },
});
