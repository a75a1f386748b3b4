// Makes the client package as other programs install it, and runs the first program of its README with it: away from this
// repository, under strict types, as either kind of module, and bundled for a page.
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
const place = mkdtempSync(join(tmpdir(), 'package-'));
const built = join(place, 'built');
const program = join(place, 'program');

const writeJson = (file, value) => writeFileSync(file, JSON.stringify(value, null, 2));

async function run(command, ...args) {
  try {
    return (await promisify(execFile)(command, args, { cwd: program, timeout: 60_000 })).stdout;
  } catch (error) {
    throw new Error(`${command} ${args.join(' ')}\n${error.stdout}${error.stderr}`);
  }
}
const compile = (config) =>
  run(process.execPath, resolve('node_modules/typescript/lib/tsc.js'), '-p', config);

/** The sources name their neighbours without an ending. As ES modules they need one. */
function nameFiles(folder) {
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
  const outDir = join(built, kind);
  const config = join(place, `${kind}.json`);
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

/** The package, ready to be installed. Gives its file. */
async function pack() {
  await compileAs('esm', 'esnext');
  nameFiles(join(built, 'esm'));
  await compileAs('cjs', 'commonjs');
  const entry = (file) => ({
    import: { types: `./esm/${file}.d.ts`, default: `./esm/${file}.js` },
    require: { types: `./cjs/${file}.d.ts`, default: `./cjs/${file}.js` },
  });
  const own = JSON.parse(readFileSync(join(source, 'package.json'), 'utf8'));
  writeJson(join(built, 'package.json'), {
    ...own,
    private: undefined,
    main: './cjs/index.js',
    types: './cjs/index.d.ts',
    exports: {
      '.': entry('index'),
      './web': entry('web/index'),
      './package.json': './package.json',
    },
  });
  cpSync(join(source, 'README.md'), join(built, 'README.md'));
  const target = join(source, 'dist');
  mkdirSync(target, { recursive: true });
  const [{ filename }] = JSON.parse(
    await run('npm', 'pack', built, '--json', '--pack-destination', target),
  );
  return { file: join(target, filename), dependencies: own.dependencies };
}

/** What a page gives its scripts, as far as the program asks for it: nothing of Node's is among it. */
const ofPages = [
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

/** Bundles the program as a web page's tools do, and runs it. Gives what it says. */
async function runAsPage(expected) {
  const { outputFiles } = await build({
    entryPoints: [join(program, 'program.mjs')],
    bundle: true,
    write: false,
    platform: 'browser',
    logLevel: 'error',
  });
  let said = '';
  const say = (text) => (said += `${text}\n`);
  const page = { console: { log: say, warn: say, error: say } };
  for (const name of ofPages) page[name] = globalThis[name];
  page.self = page.window = page;
  runInNewContext(outputFiles[0].text, page);
  for (let tries = 0; tries < 100 && said.length < expected.length; tries++) await wait(100);
  return said;
}

/** As `npm install` would leave it, with what the package names as its dependencies and nothing else. */
async function install({ file, dependencies }) {
  const installed = join(program, 'node_modules/quorvane-mendra-core');
  mkdirSync(installed, { recursive: true });
  await run('tar', '-xzf', file, '--strip-components=1', '-C', installed);
  for (const name of Object.keys(dependencies))
    symlinkSync(resolve('node_modules', name), join(program, 'node_modules', name));
}

mkdirSync(program);
const { url, stop } = await startSandbox();
try {
  const made = await pack();
  await install(made);
  const [, text] = /```ts\n(.*?)```/s.exec(readFileSync(join(source, 'README.md'), 'utf8'));
  for (const ending of ['mts', 'cts'])
    writeFileSync(join(program, `program.${ending}`), text.replace('http://localhost:4000', url));
  writeJson(join(program, 'tsconfig.json'), {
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
  await compile(join(program, 'tsconfig.json'));
  const said = await run(process.execPath, 'program.mjs');
  assert.match(said, /^\w.*: \w/, 'The program shows no posts');
  assert.equal(await run(process.execPath, 'program.cjs'), said);
  assert.equal(await runAsPage(said), said);
  console.log(`${made.file} is ready. With it the program of its README says:\n\n${said}`);
} finally {
  await stop();
  rmSync(place, { recursive: true });
}
