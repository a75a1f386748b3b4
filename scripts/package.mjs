// Packs the client package and tests it like another program would use it: runs the first example of its README outside of
// this repository, with strict types, as an ES module and as a CommonJS module, and bundled for browsers.
import assert from 'node:assert/strict';
import { execFile } from 'node:child_process';
import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { runInNewContext } from 'node:vm';
import { setTimeout as wait } from 'node:timers/promises';
import { build } from 'esbuild';
import { startSandbox } from '../sandbox/server.ts';

const source = resolve('quorvane-mendra-core');
const tempDir = mkdtempSync(join(tmpdir(), 'package-'));
const buildDir = join(tempDir, 'built');
const programDir = join(tempDir, 'program');

const writeJson = (file, value) => writeFileSync(file, JSON.stringify(value, null, 2));

async function run(command, ...args) {
  try {
    return (await promisify(execFile)(command, args, { cwd: programDir, timeout: 60_000 })).stdout;
  } catch (error) {
    throw new Error(`${command} ${args.join(' ')}\n${error.stdout}${error.stderr}`);
  }
}
const compile = (config) =>
  run(process.execPath, resolve('node_modules/typescript/lib/tsc.js'), '-p', config);

/** Adds the file names' extensions to relative imports. ES modules need them, and the sources omit them. */
function addImportExtensions(folder) {
  for (const name of readdirSync(folder, { recursive: true })) {
    if (!name.endsWith('.js') && !name.endsWith('.d.ts')) continue;
    const file = join(folder, name);
    const text = readFileSync(file, 'utf8').replace(
      /((?:\bfrom|\bimport) ?\(?["'])(\.[^"']*)(?=["'])/g,
      (_, before, path) => {
        const isFile = existsSync(join(dirname(file), `${path}.js`));
        return `${before}${path}${isFile ? '' : '/index'}.js`;
      },
    );
    writeFileSync(file, text);
  }
}

async function compileAs(kind, module) {
  const outDir = join(buildDir, kind);
  const config = join(tempDir, `${kind}.json`);
  writeJson(config, {
    extends: resolve('tsconfig.json'),
    compilerOptions: {
      module,
      target: 'es2022',
      rootDir: join(source, 'src'),
      outDir,
      noEmit: false,
      declaration: true,
      types: [],
    },
    include: [join(source, 'src')],
    exclude: [join(source, 'src/**/*.test.ts'), join(source, 'src/platform/testPlatform.ts')],
  });
  await compile(config);
  writeJson(join(outDir, 'package.json'), { type: kind === 'esm' ? 'module' : 'commonjs' });
}

/** Builds the package and packs it for `npm install`. Returns the file and the package's dependencies. */
async function pack() {
  await compileAs('esm', 'esnext');
  addImportExtensions(join(buildDir, 'esm'));
  await compileAs('cjs', 'commonjs');
  const entry = (file) => ({
    import: { types: `./esm/${file}.d.ts`, default: `./esm/${file}.js` },
    require: { types: `./cjs/${file}.d.ts`, default: `./cjs/${file}.js` },
  });
  const packageJson = JSON.parse(readFileSync(join(source, 'package.json'), 'utf8'));
  writeJson(join(buildDir, 'package.json'), {
    ...packageJson,
    private: undefined,
    main: './cjs/index.js',
    types: './cjs/index.d.ts',
    exports: {
      '.': entry('index'),
      './web': entry('web/index'),
      './package.json': './package.json',
    },
  });
  cpSync(join(source, 'README.md'), join(buildDir, 'README.md'));
  const target = join(source, 'dist');
  mkdirSync(target, { recursive: true });
  const [{ filename }] = JSON.parse(
    await run('npm', 'pack', buildDir, '--json', '--pack-destination', target),
  );
  return { file: join(target, filename), dependencies: packageJson.dependencies };
}

/** Browser globals that the example needs. Those that exist only in Node are missing on purpose. */
const browserGlobals = [
  'AbortController',
  'Blob',
  'FormData',
  'Headers',
  'ReadableStream',
  'Request',
  'Response',
  'TextEncoder',
  'URL',
  'URLSearchParams',
  'atob',
  'btoa',
  'clearTimeout',
  'crypto',
  'fetch',
  'queueMicrotask',
  'setTimeout',
];

/** Bundles the example for browsers and runs it with browser globals only. Waits up to ten seconds for the expected output. */
async function runInBrowserContext(expectedOutput) {
  const { outputFiles } = await build({
    entryPoints: [join(programDir, 'program.mjs')],
    bundle: true,
    write: false,
    platform: 'browser',
    logLevel: 'error',
  });
  let output = '';
  const print = (text) => (output += `${text}\n`);
  const page = { console: { log: print, warn: print, error: print } };
  for (const name of browserGlobals) page[name] = globalThis[name];
  page.self = page.window = page;
  runInNewContext(outputFiles[0].text, page);
  for (let tries = 0; tries < 100 && output.length < expectedOutput.length; tries++)
    await wait(100);
  return output;
}

/** Installs the package like `npm install`, so that it finds only the dependencies it declares. */
async function install({ file, dependencies }) {
  const installed = join(programDir, 'node_modules/quorvane-mendra-core');
  mkdirSync(installed, { recursive: true });
  await run('tar', '-xzf', file, '--strip-components=1', '-C', installed);
  for (const name of Object.keys(dependencies))
    symlinkSync(resolve('node_modules', name), join(programDir, 'node_modules', name));
}

mkdirSync(programDir);
const { url, stop } = await startSandbox();
try {
  const packed = await pack();
  await install(packed);
  const [, example] = /```ts\n(.*?)```/s.exec(readFileSync(join(source, 'README.md'), 'utf8'));
  for (const extension of ['mts', 'cts'])
    writeFileSync(
      join(programDir, `program.${extension}`),
      example.replace('http://localhost:4000', url),
    );
  writeJson(join(programDir, 'tsconfig.json'), {
    compilerOptions: {
      strict: true,
      exactOptionalPropertyTypes: true,
      noPropertyAccessFromIndexSignature: true,
      noUncheckedIndexedAccess: true,
      module: 'nodenext',
      target: 'es2022',
      lib: ['es2023', 'dom'],
      types: [],
    },
  });
  await compile(join(programDir, 'tsconfig.json'));
  const output = await run(process.execPath, 'program.mjs');
  assert.match(output, /^\w.*: \w/, 'The example prints no posts');
  assert.equal(await run(process.execPath, 'program.cjs'), output);
  assert.equal(await runInBrowserContext(output), output);
  console.log(`Created ${packed.file}. The example in its README prints:\n\n${output}`);
} finally {
  await stop();
  rmSync(tempDir, { recursive: true });
}
