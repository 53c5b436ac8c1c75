import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { useStillHere } from '#/core/navigation/useStillHere';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { report } from '#/core/notices/report';

interface Props<Module> {
  /** Has to be the same function in each render, so define it outside: `const loadMenu = () => import('./Menu')`. */
  load: () => Promise<Module>;
  /** Called when the module couldn't be loaded. Users who still see the scene were told. The next mount tries again. */
  onFailure: () => void;
  /** Shown while the module loads. */
  placeholder?: ReactNode;
  children: (module: Module) => ReactNode;
}

const loaded = new Map<() => Promise<unknown>, unknown>();

/** Whether the module is already loaded, so that `Later` shows its content at once. */
export const isLoaded = (load: () => Promise<unknown>): boolean => loaded.has(load);

/** Loads a module before it is needed. If that fails, `Later` tries again. */
export async function loadAhead(load: () => Promise<unknown>): Promise<void> {
  try {
    loaded.set(load, await load());
  } catch {
    // `Later` reports the failure if it happens again.
  }
}

/** Renders with a module that loads when it is first needed, which keeps the start of the application fast. */
export function Later<Module>({ load, onFailure, placeholder, children }: Props<Module>) {
  const [module, setModule] = useState(loaded.get(load) as Module | undefined);
  const isStillHere = useStillHere();
  const fail = useEffectEvent((failure: unknown) => {
    report(failure, { operation: 'load a module' });
    if (isStillHere()) notify.toast(ERROR_MESSAGE);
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
