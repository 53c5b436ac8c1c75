import { type ReactNode, useState } from 'react';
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
      <View style={styles.group}>
        <Row label="Lottery" value={played.filter(Boolean).join(', ')} />
        <Row label="Draw Date" value={formatDate(draw_date, 'DD MMM YYYY')} />
        <Row label="Reference" value={reference} />
      </View>
      <View style={styles.group}>
        <Row label="Lines" value={line_count} />
        {selection.lines.map((line, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the order of a ticket's lines never changes
          <GameRow key={index} number={index + 1} line={line} />
        ))}
      </View>
      <Row label="Cost Per Entry" value={line_cost} />
      <Row label="Total Cost" value={total_cost} isTotal />
    </Screen>
  );
}

interface RowProps {
  label: string;
  value: ReactNode;
  isTotal?: boolean;
}

const Row = ({ label, value, isTotal = false }: RowProps) => (
  <View style={styles.row}>
    <Text style={[styles.label, isTotal && styles.total]}>{label}: </Text>
    <Text style={[styles.value, isTotal && [styles.total, styles.underlined]]}>{value}</Text>
  </View>
);

/** "Game 1: 3 • 14 • 27 • 9" */
const GameRow = ({ number, line }: { number: number; line: PlayedNumbers }) => (
  <View style={styles.row}>
    <Text style={styles.label}>Game {number}: </Text>
    <Text aria-label={inWords(line)} style={styles.value}>
      {`${line.balls.join(' •\u00a0')} `}
      <Text style={styles.power}>{line.powerballs.map(ball => ` •\u00a0${ball}`)}</Text>
    </Text>
  </View>
);

const styles = StyleSheet.create({
  content: { padding: 20, gap: 8 },
  group: {
    gap: 8,
    marginBottom: 8,
    paddingBottom: 16,
    borderBottomWidth: 1,
    borderBottomColor: Colors.GROUND,
  },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  label: { fontSize: 15, lineHeight: 22, color: Colors.GREY_3 },
  value: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 15, lineHeight: 22, textAlign: 'right' },
  power: { ...CommonStyles.heeboBold, color: POWERBALL },
  total: { ...CommonStyles.heeboBold, fontSize: 18, color: Colors.BLACK },
  underlined: { textDecorationLine: 'underline' },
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
