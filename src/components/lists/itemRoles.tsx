import type { FlatListProps } from 'react-native';

/** In browsers, marks the rows as list items for screen readers. Phones recognise a list by themselves. */
export const itemRoles = <Row,>(_isGrid: boolean): Pick<FlatListProps<Row>, 'CellRendererComponent'> => ({});
