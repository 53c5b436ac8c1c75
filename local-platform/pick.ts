/** Picks an item by its index and starts again at the end of the list, for sample data that has to vary. */
export const pick = <Item>(items: Item[], index: number) => items[index % items.length] as Item;
