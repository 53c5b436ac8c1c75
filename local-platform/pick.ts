/** Picks an item for sample data. After the last item it continues with the first. */
export const pick = <Item>(items: Item[], index: number) => items[index % items.length] as Item;
