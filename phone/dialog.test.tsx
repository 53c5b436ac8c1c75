import { expect, jest, test } from '@jest/globals';
import { render, screen } from '@testing-library/react-native';
import { Keyboard } from 'react-native';
import { ModalCard } from '../src/components/dialogs/ModalCard';
import { LayerHost } from '../src/components/layout/Layers';
import { Text } from '../src/components/Text';
import { SceneShownContext } from '../src/core/navigation/back';
import './app';

test.each([
  ['a dialog closes the keyboard once', false, true, 1],
  ['an alert leaves the keyboard open', true, true, 0],
  ['a dialog that opens in a covered scene leaves the keyboard open', false, false, 0],
])('%s', async (_name, isAlert, isShown, times) => {
  const lowered = jest.spyOn(Keyboard, 'dismiss').mockClear();
  const scene = (isOnTop: boolean) => (
    <SceneShownContext value={isOnTop}>
      <LayerHost>
        <ModalCard visible isAlert={isAlert} onClose={() => {}}>
          <Text>It is here</Text>
        </ModalCard>
      </LayerHost>
    </SceneShownContext>
  );
  render(scene(isShown));
  await screen.findByText('It is here');
  screen.rerender(scene(true));
  expect(lowered).toHaveBeenCalledTimes(times);
});
