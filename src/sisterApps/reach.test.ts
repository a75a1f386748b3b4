import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** A module as others import it: its variants for phones and browsers share one name. */
const moduleOf = (file: string) => file.replace(/(\/index)?(\.(web|android|ios))?(\.tsx?)?$/, '');

const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !/(\.test|\/test[A-Z]\w*)\.tsx?$/.test(file))
  .map((file) => join('src', file));

const importsOf = (file: string) =>
  [...readFileSync(file, 'utf8').matchAll(/(?:from|import|resolve)\b\(?\s*'([.@].*?)'/g)]
    .map(([, name = '']) => (name.startsWith('.') ? join(file, '..', name) : name))
    .map((name) => moduleOf(name.replace(/^@/, 'src')));

test('this edition uses all the code there is, except what only sister apps need', () => {
  const reached = new Set(['index.ts', 'metro.config.js'].flatMap(importsOf));
  for (const module of reached)
    for (const file of files.filter((each) => moduleOf(each) === module))
      for (const next of importsOf(file)) reached.add(next);
  expect(files.filter((file) => !reached.has(moduleOf(file)))).toEqual(
    files.filter((file) => file.startsWith('src/sisterApps/')),
  );
});
