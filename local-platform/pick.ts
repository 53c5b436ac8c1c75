/** One of a list that begins anew behind its end: seeds are told apart by their places. */
export const pick = <Item>(items: Item[], index: number) => items[index % items.length] as Item;
