/*
 * Follows imports from two entry files by matching their text, and expects the files left over to
 * be exactly those in the sister apps folder.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Returns the module name used in imports. Platform variants of a module share it. */
const getModuleName = (file: string) =>
  file.replace(/(\/index)?(\.(web|android|ios))?(\.tsx?)?$/, '');

/**
 * Leaves out tests and helpers named like testUtils.ts.
 */
const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !/(\.test|\/test[A-Z]\w*)\.tsx?$/.test(file))
  .map((file) => join('src', file));

/**
 * Relative paths are joined to the importing file, and '@/store' becomes 'src/store'.
 */
const getImports = (file: string) =>
  [...readFileSync(file, 'utf8').matchAll(/(?:from|import|resolve|require)\b\(?\s*'([.@].*?)'/g)]
    .map(([, name = '']) => (name.startsWith('.') ? join(file, '..', name) : name))
    .map((name) => getModuleName(name.replace(/^@/, 'src')));

test('the app reaches every file, except those of sister apps', () => {
  // A Set also visits entries added during its loop, and ignores duplicates, so import cycles end.
  const reachedModules = new Set(['index.ts', 'metro.config.js'].flatMap(getImports));
  for (const module of reachedModules)
    for (const file of files.filter((candidate) => getModuleName(candidate) === module))
      for (const imported of getImports(file)) reachedModules.add(imported);
  expect(files.filter((file) => !reachedModules.has(getModuleName(file)))).toEqual(
    files.filter((file) => file.startsWith('src/sisterApps/')),
  );
});
