/*
 * Shows coin, card and subscription components, most of them with fixed data. `Questions` and
 * `TopUp` each keep their own state for what is open and mount a dialog on a press. The carousel
 * and the card dialog share the same `cards`, and `MySubscription` gets no props, so what it shows
 * doesn't come from here.
 */
import { useState } from 'react';
import { Button } from '#/components/Button';
import { AppConfig } from '#/core/platform/config';
import { InputCvcNumber } from '#/features/checkout/InputCvcNumber';
import { PurchasingNoticeModal } from '#/features/checkout/PurchasingNoticeModal';
import type { SavedCard, WalletAccount } from '#/features/checkout/records';
import { CardCarousel, SelectCardModal } from '#/features/checkout/widgets';
import { TopUpModal } from '#/features/pay/coins/TopUpModal';
import { CoinPulse } from '#/features/wallet/coins/CoinPulse';
import { MySubscription } from '#/features/wallet/MySubscription';
import { ignore, LONG_NAME, Phone, Row, type Samples } from './Phone';

const coins: WalletAccount = {
  id: 1,
  name: 'QUERLS',
  nickname: 'My Querl$',
  balance: 1234.5,
  nad_value: 1234.5,
};

/**
 * The type also ends the identifier and the number, which keeps the cards apart: type 3 gives
 * `card-3` and a number that ends in 1233. Type 1 carries the long name.
 */
const cards: SavedCard[] = [0, 1, 3].map(CardType => ({
  GlobalIdentifier: `card-${CardType}`,
  CardNumber: `**** **** **** 123${CardType}`,
  CardType,
  ExpireMonth: '08',
  ExpireYear: '2031',
  CardHolderName: CardType === 1 ? LONG_NAME : 'Selma Nangolo',
}));

function Questions() {
  // One value for three dialogs, so at most one is open, and undefined means none.
  const [shown, setShown] = useState<'coins' | 'cvv' | 'card'>();
  // The CVV dialog gets this inside an async function, so its payment is a promise that resolves
  // without paying. Confirming the coins dialog calls `ignore` instead, which leaves `shown` as it
  // is.
  const close = () => setShown(undefined);
  return (
    <>
      <Row>
        <Button label="COINS" kind="outline" small onPress={() => setShown('coins')} />
        <Button label="CVV" kind="outline" small onPress={() => setShown('cvv')} />
        <Button label="CARD" kind="outline" small onPress={() => setShown('card')} />
      </Row>
      {shown === 'coins' && <PurchasingNoticeModal onConfirm={ignore} onClose={close} />}
      {shown === 'cvv' && <InputCvcNumber isPaying={false} onPay={async () => close()} onClose={close} />}
      {shown === 'card' && <SelectCardModal cards={cards} onSelect={close} onClose={close} />}
    </>
  );
}

function TopUp() {
  const [isShown, setShown] = useState(false);
  return (
    <>
      <Row>
        <Button label="COINS BOUGHT" kind="outline" small onPress={() => setShown(true)} />
      </Row>
      {isShown && <TopUpModal url={`${AppConfig.API_URL}/terms`} onClose={() => setShown(false)} />}
    </>
  );
}

/** Components that no scene uses at the moment. */
export default {
  'Coins that come in': <CoinPulse />,
  'After coins were bought': (
    <Phone>
      <TopUp />
    </Phone>
  ),
  'Before a payment': (
    <Phone>
      <Questions />
    </Phone>
  ),
  'A card at a time': <CardCarousel accounts={[coins]} cards={cards} onAdd={ignore} />,
  "The user's subscriptions, once signed in": (
    <Phone>
      <MySubscription />
    </Phone>
  ),
} satisfies Samples;
