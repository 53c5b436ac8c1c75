import type { FlatListProps } from 'react-native';

/** Makes the rows of a list its items for screen readers in browsers. Phones tell by themselves what is a list. */
export const itemRoles = <Row,>(_isGrid: boolean): Pick<FlatListProps<Row>, 'CellRendererComponent'> => ({});
