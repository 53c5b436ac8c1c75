import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import type { SavedCard } from '../records';
import { expiryOf } from '../savedCard';
import { removePaymentCard } from '../slices/paymentMethods';
import { CardFace, CardRow } from './CardRow';

/** The user's saved cards. A tap on a card shows its options. */
export function SavedCards({ cards }: { cards: SavedCard[] }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [openId, setOpenId] = useState<string | null>(null);

  const [remove, isRemoving] = useSubmit(async (id: string) => {
    if (await notify.confirm('Delete Card', 'Are you sure?', 'Yes'))
      await dispatch(removePaymentCard(token, id));
  });

  return (
    <CardRow>
      {cards.map(card => {
        const id = card.GlobalIdentifier;
        const isOpen = id === openId;
        return (
          <View key={id}>
            <Touchable
              aria-label={`Card ${card.CardNumber}`}
              aria-expanded={isOpen}
              disabled={isRemoving}
              onPress={() => setOpenId(isOpen ? null : id)}
            >
              <SavedCardFace card={card} />
            </Touchable>
            {isOpen && (
              <View style={styles.options}>
                <Button
                  label="DELETE CARD"
                  kind="outline"
                  color={Colors.ERROR}
                  busy={isRemoving}
                  onPress={() => remove(id)}
                />
              </View>
            )}
          </View>
        );
      })}
    </CardRow>
  );
}

export function SavedCardFace({ card }: { card: SavedCard }) {
  const { CardType, CardNumber, CardHolderName } = card;
  return <CardFace type={CardType} title={CardNumber} lines={[`EXP ${expiryOf(card)}`, CardHolderName]} />;
}

const styles = StyleSheet.create({
  options: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: '#000000b0',
    // Taps beside the button go through to the card, which closes the options.
    pointerEvents: 'box-none',
  },
});
