import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import { report } from '#/core/report';

interface Props<Module> {
  /** Always the same function: `const loadMenu = () => import('./Menu')`. */
  load: () => Promise<Module>;
  /** The module can't be had, and the user was told. The next time it is tried again. */
  onFailure: () => void;
  /** Stands there until the module has come. */
  placeholder?: ReactNode;
  children: (module: Module) => ReactNode;
}

const loaded = new Map<() => Promise<unknown>, unknown>();

/** Whether a module can be drawn with at once. */
export const isLoaded = (load: () => Promise<unknown>): boolean => loaded.has(load);

/** Fetches a module before it is drawn with. One that can't be had is asked for again then. */
export async function loadAhead(load: () => Promise<unknown>): Promise<void> {
  try {
    loaded.set(load, await load());
  } catch {
    // Told when it is needed.
  }
}

/** Draws with a module that is fetched when it is first needed, so that the start doesn't pay for it. */
export function Later<Module>({ load, onFailure, placeholder, children }: Props<Module>) {
  const [module, setModule] = useState(loaded.get(load) as Module | undefined);
  const fail = useEffectEvent((failure: unknown) => {
    report(failure, { operation: 'load a module' });
    notify.toast(ERROR_MESSAGE);
    onFailure();
  });

  useEffect(() => {
    let isShown = true;
    load().then(
      fetched => {
        loaded.set(load, fetched);
        if (isShown) setModule(fetched);
      },
      failure => isShown && fail(failure),
    );
    return () => {
      isShown = false;
    };
  }, [load]);

  return module ? children(module) : placeholder;
}
