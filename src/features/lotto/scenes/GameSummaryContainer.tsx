import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { CheckRow } from '#/components/fields/CheckRow';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { formatDate } from '#/core/formats/serverTime';
import { useSubmit } from '#/core/forms/useSubmit';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { AppConfig } from '#/core/platform/config';
import { isOn } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { openCheckout } from '#/features/checkout';
import { POWERBALL } from '../balls/Ball';
import { inWords } from '../balls/inWords';
import type { LottoReservation, PlayedNumbers } from '../records';
import { getLottoTicketCartInfo } from '../slices/lotto';

/** Shows the reserved ticket. The user accepts the terms here, and continues to checkout. */
export default function GameSummaryContainer({ ticket }: SceneParams['gameSummary']) {
  return ticket ? (
    <Summary ticket={ticket} />
  ) : (
    <Screen title="Game Summary" plain>
      {null}
    </Screen>
  );
}

function Summary({ ticket }: { ticket: LottoReservation }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [isAcceptChecked, setAcceptChecked] = useState(false);
  const isStillHere = useStillHere();
  const { selection, draw_date, reference, line_count, line_cost, total_cost, terms } = ticket;

  const [goToCheckout, isPreparing] = useSubmit(async () => {
    const outcome = await dispatch(getLottoTicketCartInfo(token, ticket.ticket_id, AppConfig.APP_ID));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    const { data: product, checkout: cart } = outcome.data;
    openCheckout({ title: 'Lotto', productType: product.type, product, cart });
  });

  const played = [
    selection.lotto_name,
    isOn(selection.lotto_plus_one) && 'Plus 1',
    isOn(selection.lotto_plus_two) && 'Plus 2',
  ];
  return (
    <Screen
      title="Game Summary"
      plain
      scrolls
      isBusy={isPreparing}
      contentStyle={styles.content}
      footer={
        <Footer>
          <View style={styles.brand}>
            <Text style={styles.powered}>POWERED BY</Text>
            <Text style={styles.logo}>Lotmira</Text>
          </View>
          <View style={styles.terms}>
            <CheckRow
              label="I accept the Terms and Conditions"
              isChecked={isAcceptChecked}
              onChange={setAcceptChecked}
              style={styles.accept}
            >
              <Text>I accept the</Text>
            </CheckRow>
            <Touchable
              role="link"
              onPress={() => router.open('web', { title: 'Terms and Conditions', url: terms })}
              style={styles.link}
            >
              <Text style={styles.linkText}>Terms and Conditions</Text>
            </Touchable>
          </View>
          <Button
            label="CONTINUE TO CHECKOUT"
            kind="primary"
            disabled={!isAcceptChecked}
            onPress={goToCheckout}
          />
        </Footer>
      }
    >
      <Text style={styles.line}>Lottery: {played.filter(Boolean).join(', ')}</Text>
      <Text style={styles.line}>Draw Date: {formatDate(draw_date, 'DD MMM YYYY')}</Text>
      <Text style={styles.line}>Reference: {reference}</Text>
      <Text style={[styles.line, styles.gap]}>Lines: {line_count}</Text>
      {selection.lines.map((line, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the order of a ticket's lines never changes
        <GameLine key={index} number={index + 1} line={line} />
      ))}
      <Text style={[styles.line, styles.gap]}>Cost Per Entry: {line_cost}</Text>
      <Text style={[styles.line, styles.total]}>Total Cost: {total_cost}</Text>
    </Screen>
  );
}

/** "Game 1: 3 • 14 • 27 • 9" */
const GameLine = ({ number, line }: { number: number; line: PlayedNumbers }) => (
  <Text aria-label={`Game ${number}: ${inWords(line)}`} style={styles.line}>
    {`Game ${number}: ${line.balls.join(' •\u00a0')} `}
    <Text style={styles.power}>{line.powerballs.map(ball => ` •\u00a0${ball}`)}</Text>
  </Text>
);

const styles = StyleSheet.create({
  content: { padding: 16 },
  line: { fontSize: 16, lineHeight: 26 },
  gap: { marginTop: 16 },
  power: { ...CommonStyles.heeboBold, color: POWERBALL },
  total: { ...CommonStyles.heeboBold, textDecorationLine: 'underline' },
  brand: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'center', gap: 6 },
  powered: { fontSize: 11, color: Colors.GREY_3 },
  logo: { ...CommonStyles.dimboRegular, fontSize: 20 },
  terms: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 6,
  },
  accept: { flexDirection: 'row-reverse' },
  link: { minHeight: 44, justifyContent: 'center' },
  linkText: { textDecorationLine: 'underline', color: Colors.PRIMARY_COLOR },
});
