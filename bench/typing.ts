import { run, withServed } from './served';

interface Fiber {
  type: unknown;
  flags: number;
  memoizedProps: { role?: string } | null;
  alternate: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
}

/** Runs in the page and counts the list rows that React renders again. */
function countRows() {
  const PERFORMED_WORK = 1;
  const hasDrawn = (fiber: Fiber | null): boolean => {
    for (let part = fiber; part; part = part.sibling) {
      const isNew = part.child !== part.alternate?.child;
      const isDrawn = typeof part.type !== 'string' && (part.flags & PERFORMED_WORK) > 0;
      if (part.alternate && (isDrawn || (isNew && hasDrawn(part.child)))) return true;
    }
    return false;
  };
  const visit = (fiber: Fiber | null) => {
    for (let part = fiber; part; part = part.sibling) {
      // React keeps the same children for everything that hasn't changed.
      if (part.child === part.alternate?.child) continue;
      if (part.memoizedProps?.role !== 'listitem') visit(part.child);
      else if (hasDrawn(part.child)) Object.assign(globalThis, { rows: globalThis.rows + 1 });
    }
  };
  Object.assign(globalThis, {
    rows: 0,
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_id: number, { current }: { current: Fiber }) => visit(current),
    },
  });
}

declare global {
  var rows: number;
}

const TEXT = 'Twenty letters of it';

/** Measures whether a list renders again while the user types next to it. */
export async function typing() {
  await run('npm run site');
  return withServed('build/site', async open => {
    const app = await open();
    await app.page.addInitScript(countRows);
    await app.openGallery('longList');
    await app.text('Shop 0').waitFor();
    // Each picture that arrives renders its row again, so wait for all of them.
    await app.page.waitForLoadState('networkidle');
    const start = await app.page.evaluate(() => globalThis.rows);
    await app.field('NOTE').pressSequentially(TEXT);
    const end = await app.page.evaluate(() => globalThis.rows);
    return { 'rows drawn again per typed letter': String((end - start) / TEXT.length) };
  });
}
