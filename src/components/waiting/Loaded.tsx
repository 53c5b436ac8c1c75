import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LoadView } from '#/core/useLoad';
import { Loader } from './Loader';
import { TryAgain } from './TryAgain';

interface Props<Data> {
  record: Pick<LoadView<Data>, 'status' | 'data'> & { reload: () => void };
  children: (data: Data) => ReactNode;
}

/** Draws a record as soon as it is there, and offers another try where it can't be had. */
export function Loaded<Data>({ record: { status, data, reload }, children }: Props<Data>) {
  if (status === 'ready' || status === 'refreshing') return children(data as Data);
  return <View style={styles.place}>{status === 'failed' ? <TryAgain onPress={reload} /> : <Loader />}</View>;
}

const styles = StyleSheet.create({ place: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' } });
