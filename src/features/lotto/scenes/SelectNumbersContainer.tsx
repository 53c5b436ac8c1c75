import { StyleSheet, View } from 'react-native';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { Footer } from '#/components/layout/Footer';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useDispatch, useSlice } from '#/core/data/store';
import { useBack } from '#/core/navigation/back';
import { router, type SceneParams } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { LineBalls } from '../balls/LineBalls';
import { NumberGrid } from '../balls/NumberGrid';
import { emptyLine, isComplete, quickPick, toggle } from '../lines';
import type { LottoLine } from '../records';
import { setLottoGames } from '../slices/lotto';
import { Box } from '../ticket/Box';

/** Lets the user choose the numbers of one line. The scene can be left only when the line is complete. */
export default function SelectNumbersContainer({ gameIndex, lotto }: SceneParams['selectNumbers']) {
  const dispatch = useDispatch();
  const { lottoGames } = useSlice('lotto');
  const line = lottoGames[gameIndex] ?? emptyLine;
  const { balltoselect, total_ball, powerballtoselect, total_powerball } = lotto;

  const change = (changed: LottoLine) =>
    dispatch(setLottoGames(lottoGames.map((item, index) => (index === gameIndex ? changed : item))));

  const choose = (kind: 'balls' | 'powerballs') => (number: number) => {
    const changed = toggle(line, lotto, kind, number);
    if (changed) change(changed);
    else notify.alert('Info', `You already selected ${line[kind].length} numbers`);
  };

  const leave = () => {
    if (isComplete(line, lotto)) return router.pop();
    const power = powerballtoselect > 0 ? ` and ${powerballtoselect} power balls` : '';
    notify.alert('Info', `Please select ${balltoselect} balls${power}`);
  };
  useBack(leave);

  const hasNumbers = line.balls.length + line.powerballs.length > 0;
  const power = powerballtoselect > 0 ? `, and ${powerballtoselect} Powerball number` : '';
  return (
    <Screen
      header={
        <Header>
          <View style={styles.titles}>
            <Text role="heading" numberOfLines={1} style={styles.title}>
              Select your numbers
            </Text>
            <Text style={styles.game}>Game {gameIndex + 1}</Text>
          </View>
        </Header>
      }
      scrolls
      background={Colors.APP_BACKGROUND_LIGHT}
      contentStyle={styles.content}
      footer={
        <Footer>
          <ButtonRow
            buttons={[
              {
                label: 'CLEAR SELECTION',
                kind: 'outline',
                disabled: !line.balls.length,
                onPress: () => change(emptyLine),
                style: styles.clear,
              },
              { label: 'QUICK PICK', kind: 'primary', onPress: () => change(quickPick(lotto)) },
            ]}
          />
        </Footer>
      }
    >
      <Box label="SELECTED NUMBERS">
        {hasNumbers ? <LineBalls line={line} /> : <Text style={styles.none}>No number(s) selected</Text>}
      </Box>
      <Box label="NUMBERS" hint={`Select ${balltoselect} numbers${power}`}>
        <NumberGrid top={total_ball} chosen={line.balls} onPress={choose('balls')} />
        {powerballtoselect > 0 && (
          <NumberGrid
            top={total_powerball}
            chosen={line.powerballs}
            onPress={choose('powerballs')}
            isPowerball
          />
        )}
      </Box>
    </Screen>
  );
}

const styles = StyleSheet.create({
  titles: { flex: 1, alignItems: 'center' },
  title: { ...CommonStyles.dimboRegular, fontSize: 22, lineHeight: 26 },
  game: { fontSize: 13, lineHeight: 16 },
  content: { padding: 16, gap: 24 },
  clear: { flex: 1.2 },
  none: { minHeight: 30, lineHeight: 30 },
});
