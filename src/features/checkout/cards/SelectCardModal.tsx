import { CreditCard } from '#/components/CreditCard';
import { PickerList } from '#/components/fields/PickerList';
import type { SavedCard } from '../records';

interface Props {
  cards: SavedCard[];
  onSelect: (card: SavedCard) => void;
  onClose: () => void;
}

export function SelectCardModal({ cards, onSelect, onClose }: Props) {
  return (
    <PickerList
      visible
      title="Select a card to use"
      items={cards}
      keyOf={({ GlobalIdentifier }) => GlobalIdentifier}
      labelOf={({ CardNumber }) => CardNumber}
      before={({ CardType }) => <CreditCard type={CardType} width={72} />}
      onPick={onSelect}
      onClose={onClose}
    />
  );
}
