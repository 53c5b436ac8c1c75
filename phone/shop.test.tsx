import { beforeAll, expect, jest, test } from '@jest/globals';
import { fireEvent, screen } from '@testing-library/react-native';
import { Keyboard } from 'react-native';
import { sceneSamples } from '../journeys/sceneSamples';
import { expectNoProblems, open, press, start } from './app';
import { storeSignIn } from './platform';

beforeAll(storeSignIn);

const type = (name: string, text: string) => fireEvent.changeText(screen.getByLabelText(name), text);

test('each step of an order fits on a phone', async () => {
  await start('main');
  await open('shopProduct', sceneSamples.shopProduct);
  // The products appear once the header has been laid out.
  await expectNoProblems('the products');
  await press('Add Cheese burger');
  await screen.findByText('ADD TO CART');
  await expectNoProblems('the options');
  await press(/^Kudu/, 'radio');
  await press('ADD TO CART');
  await press('SHOW CART');
  await expectNoProblems('the cart');
  await press(/^CONTINUE$/);

  await press('Delivery', 'radio');
  await press(/DELIVERY AREA/);
  await expectNoProblems('the areas');
  await press(/^Eros/);
  type('Apt, Unit, House #, Street name', '12 Acacia Street');
  type('Suburb', 'Eros');
  type('Town', 'Windhoek');
  const lowered = jest.spyOn(Keyboard, 'dismiss').mockClear();
  await press('CHOOSE ON MAP');
  await screen.findByText('USE THIS LOCATION');
  expect(lowered).toHaveBeenCalled();
  await expectNoProblems('the map');
  await press('USE THIS LOCATION');
  await expectNoProblems('a new address');
  await press('SAVE THIS ADDRESS');
  await expectNoProblems('the name of an address');
});
