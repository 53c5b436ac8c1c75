import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

/** Each example in ARCHITECTURE.md names its file in its first line. "// ..." stands for omitted code. */
const examples = readFileSync('ARCHITECTURE.md', 'utf8').matchAll(/```tsx?\n\/\/ (src\/\S+)\n(.*?)```/gs);

/** An example may break its lines differently than the file. */
const flat = (code: string) =>
  code
    .replace(/\s+/g, ' ')
    .replace(/[ ;]+$/, '')
    .trim();

test.each(Array.from(examples, ([, file = '', code = '']) => [file, code]))(
  'the example from %s is the same as in that file',
  (file, code) => {
    let rest = flat(readFileSync(file, 'utf8'));
    for (const part of code.split('// ...').map(flat)) {
      expect(rest).toContain(part);
      rest = rest.slice(rest.indexOf(part) + part.length);
    }
  },
);

const features = 'src/features';

/** A feature's files without their tests. */
const codeOf = (feature: string) =>
  readdirSync(`${features}/${feature}`, { recursive: true, encoding: 'utf8' })
    .filter(file => /(?<!\.test)\.tsx?$/.test(file))
    .map(file => readFileSync(`${features}/${feature}/${file}`, 'utf8'));

/** The features that a feature imports, types included. */
const usedBy = (feature: string) => {
  const imports = codeOf(feature)
    .join()
    .matchAll(/(?:from |import\()'#\/features\/(\w+)/g);
  return [...new Set(Array.from(imports, ([, used = '']) => used))];
};

test('no features depend on each other in a circle', () => {
  const uses = new Map(readdirSync(features).map(feature => [feature, usedBy(feature)]));
  let circle = [...uses.keys()];
  for (let before = 0; before !== circle.length; ) {
    before = circle.length;
    circle = circle.filter(feature => uses.get(feature)?.some(used => circle.includes(used)));
  }
  expect(circle).toEqual([]);
});

test.each(readdirSync(features))('%s uses our own components instead of those of React Native', feature => {
  const taken = codeOf(feature).flatMap(
    code => code.match(/import \{([^}]*)\} from 'react-native'/)?.[1] ?? [],
  );
  expect(taken.join()).not.toMatch(/\b(Text|TextInput|Pressable|Modal|Alert|FlatList|RefreshControl)\b/);
});

const layersOfCore = ['forms', 'data', 'user', 'formats', 'navigation', 'storage', 'notices', 'platform'];

test.each(layersOfCore)('core/%s imports only from the folders below it', layer => {
  const code = readdirSync(`src/core/${layer}`)
    .filter(file => !file.includes('.test.'))
    .map(file => readFileSync(`src/core/${layer}/${file}`, 'utf8'))
    .join();
  const above = layersOfCore.slice(0, layersOfCore.indexOf(layer));
  expect(above.filter(other => code.includes(`'../${other}/`))).toEqual([]);
});
