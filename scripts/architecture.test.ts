import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

/** Each example names its file in its first line. "// ..." stands for what it leaves out. */
const examples = readFileSync('ARCHITECTURE.md', 'utf8').matchAll(/```tsx?\n\/\/ (src\/\S+)\n(.*?)```/gs);

/** The lines may be broken and end differently there. */
const flat = (code: string) =>
  code
    .replace(/\s+/g, ' ')
    .replace(/[ ;]+$/, '')
    .trim();

test.each(Array.from(examples, ([, file = '', code = '']) => [file, code]))(
  'the example of %s stands there',
  (file, code) => {
    let rest = flat(readFileSync(file, 'utf8'));
    for (const part of code.split('// ...').map(flat)) {
      expect(rest).toContain(part);
      rest = rest.slice(rest.indexOf(part) + part.length);
    }
  },
);
