import type { ReactNode } from 'react';
import { Screen } from '#/components/layout/Screen';
import { Loaded } from '#/components/waiting/Loaded';
import type { LoadView } from '#/core/useLoad';

interface Props<Detail> {
  title: string;
  record: LoadView<Detail | null>;
  /** Given null by a consultant who has yet to fill it in. */
  children: (detail: Detail | null) => ReactNode;
}

/** Around a form that is saved as a whole: unless the record was read, it would write blanks over it. */
export function OwnRecord<Detail>({ title, record, children }: Props<Detail>) {
  if (record.status === 'ready') return children(record.data);
  return (
    <Screen title={title}>
      <Loaded record={record}>{() => null}</Loaded>
    </Screen>
  );
}
