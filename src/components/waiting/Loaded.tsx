import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LoadView } from '#/core/data/useLoad';
import { Loader } from './Loader';
import { TryAgain } from './TryAgain';

interface Props<Data> {
  record: Pick<LoadView<Data>, 'status' | 'data'> & { reload: () => void };
  children: (data: Data) => ReactNode;
}

/** Renders a record once it has loaded. Until then shows a spinner, or "TRY AGAIN" after a failure. */
export function Loaded<Data>({ record: { status, data, reload }, children }: Props<Data>) {
  if (status === 'ready' || status === 'refreshing') return children(data as Data);
  return <View style={styles.place}>{status === 'failed' ? <TryAgain onPress={reload} /> : <Loader />}</View>;
}

const styles = StyleSheet.create({ place: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' } });
