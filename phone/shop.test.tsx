import { beforeAll, expect, jest, test } from '@jest/globals';
import { fireEvent, screen } from '@testing-library/react-native';
import { Keyboard } from 'react-native';
import { sceneSamples } from '../journeys/sceneSamples';
import { expectPeace, open, press, start } from './app';
import { rememberSelma } from './platform';

beforeAll(rememberSelma);

const type = (name: string, text: string) => fireEvent.changeText(screen.getByLabelText(name), text);

test('each step of an order fits on a phone', async () => {
  await start('main');
  await open('shopProduct', sceneSamples.shopProduct);
  // The products appear once the header has been laid out.
  await expectPeace('the products');
  await press('Add Cheese burger');
  await screen.findByText('ADD TO CART');
  await expectPeace('the options');
  await press(/^Kudu/, 'radio');
  await press('ADD TO CART');
  await press('SHOW CART');
  await expectPeace('the cart');
  await press(/^CONTINUE$/);

  await press('Delivery', 'radio');
  await press(/DELIVERY AREA/);
  await expectPeace('the areas');
  await press(/^Eros/);
  type('Apt, Unit, House #, Street name', '12 Acacia Street');
  type('Suburb', 'Eros');
  type('Town', 'Windhoek');
  const lowered = jest.spyOn(Keyboard, 'dismiss').mockClear();
  await press('CHOOSE ON MAP');
  await screen.findByText('USE THIS LOCATION');
  expect(lowered).toHaveBeenCalled();
  await expectPeace('the map');
  await press('USE THIS LOCATION');
  await expectPeace('a new address');
  await press('SAVE THIS ADDRESS');
  await expectPeace('the name of an address');
});
