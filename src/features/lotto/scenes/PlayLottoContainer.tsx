import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useDispatch, useSlice } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useBack, useBackByHeader } from '#/core/navigation/back';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { costsOf } from '../costs';
import { emptyLine } from '../lines';
import { reserveLottoTicket, setLottoGames } from '../slices/lotto';
import { Box } from '../ticket/Box';
import { Game } from '../ticket/Game';
import { Settings } from '../ticket/Settings';

/** Lets the user fill in a ticket, line by line, and reserves it. */
export default function PlayLottoContainer({ lotto }: SceneParams['playLotto']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { lottoGames } = useSlice('lotto');
  /** The lines of an unfinished ticket, if a link has led from it to this one. The user can go back to it. */
  const [earlierGames] = useState(lottoGames);
  const [addOns, setAddOns] = useState({ plusOne: false, plusTwo: false });
  const isStillHere = useStillHere();

  /** The user's last answer to "Are you sure?"; pending while the question is open. */
  const leaveAnswer = useRef<Promise<boolean>>(undefined);

  // Runs before the first paint, so that the numbers of an earlier ticket never show.
  useLayoutEffect(() => {
    dispatch(setLottoGames([emptyLine]));
  }, [dispatch]);

  const leave = async () => {
    leaveAnswer.current = notify.confirm('Are you sure?', 'All your selected numbers will be gone', 'Yes');
    if (!(await leaveAnswer.current)) return;
    dispatch(setLottoGames(earlierGames));
    router.pop();
  };
  useBack(leave);
  useBackByHeader();

  const [play, isReserving] = useSubmit(async () => {
    const { balltoselect, lottery_id } = lotto;
    const index = lottoGames.findIndex(({ balls }) => balls.length < balltoselect);
    const missing = lottoGames[index];
    if (missing)
      return void notify.alert(
        'Info',
        `You only selected ${missing.balls.length} out of ${balltoselect} numbers for Game ${index + 1}`,
      );
    const outcome = await dispatch(
      reserveLottoTicket(token, {
        lottery_id,
        lines: lottoGames,
        lotto_plus_one: addOns.plusOne,
        lotto_plus_two: addOns.plusTwo,
      }),
    );
    // If "Are you sure?" is open, the next scene must wait for the answer.
    const isLeaving = await leaveAnswer.current;
    if (outcome.kind === 'ok' && !isLeaving && isStillHere())
      router.open('gameSummary', { ticket: outcome.data });
  });

  const openGame = (number: number) => router.open('selectNumbers', { gameIndex: number - 1, lotto });
  const costs = costsOf(lotto, { lines: lottoGames.length, ...addOns });
  const money = (amount: string) => `${lotto.line_price_currency} ${amount}`;
  return (
    <Screen
      title={lotto.lottery_name}
      plain
      scrolls
      isBusy={isReserving}
      background={Colors.APP_BACKGROUND_LIGHT}
      contentStyle={styles.content}
      footer={
        <View style={styles.summary}>
          <Footer>
            <View style={styles.costs}>
              <Cost label="COST/ENTRY" amount={money(costs.entry)} />
              <Cost label="TOTAL COST" amount={money(costs.total)} />
            </View>
            <Button label="PLAY NOW!" kind="accent" disabled={!lottoGames[0]?.balls.length} onPress={play} />
          </Footer>
        </View>
      }
    >
      <Settings
        lotto={lotto}
        lines={lottoGames.length}
        onMore={() => dispatch(setLottoGames([...lottoGames, emptyLine]))}
        onFewer={() => dispatch(setLottoGames(lottoGames.slice(0, -1)))}
        addOns={addOns}
        onChange={setAddOns}
      />
      <Box label="GAMES" hint="Tap on a game to set its numbers.">
        {lottoGames.map((line, gameIndex) => (
          <Game
            // biome-ignore lint/suspicious/noArrayIndexKey: a line is identified by its position
            key={gameIndex}
            number={gameIndex + 1}
            line={line}
            onOpen={openGame}
          />
        ))}
      </Box>
    </Screen>
  );
}

const Cost = ({ label, amount }: { label: string; amount: string }) => (
  <View style={styles.cost}>
    <Text style={styles.label}>{label}</Text>
    <Text aria-live="polite" style={styles.amount}>
      {amount}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  content: { padding: 16, gap: 24 },
  summary: { ...CommonStyles.iosShadow, backgroundColor: Colors.WHITE },
  costs: { flexDirection: 'row' },
  cost: { flex: 1, alignItems: 'center' },
  label: { ...CommonStyles.heeboBold, fontSize: 12, color: Colors.GREY_3 },
  amount: { ...CommonStyles.heeboBold, fontSize: 18 },
});
