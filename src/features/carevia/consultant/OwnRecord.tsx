import type { ReactNode } from 'react';
import { Screen } from '#/components/layout/Screen';
import { Loaded } from '#/components/waiting/Loaded';
import type { LoadView } from '#/core/data/useLoad';

interface Props<Detail> {
  title: string;
  record: LoadView<Detail | null>;
  /** `detail` is null if the consultant hasn't entered anything yet. */
  children: (detail: Detail | null) => ReactNode;
}

/**
 * Renders a form once its record is loaded. The form saves all fields, so without the record it would
 * overwrite them with empty ones.
 */
export function OwnRecord<Detail>({ title, record, children }: Props<Detail>) {
  if (record.status === 'ready') return children(record.data);
  return (
    <Screen title={title}>
      <Loaded record={record}>{() => null}</Loaded>
    </Screen>
  );
}
