// All checks: types, style, unit tests, build, and journeys on the built shop.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';

const UNIT_REPORT = 'test-results/units.json';

/** Runs a command of an installed package. The output of parallel commands would mix if it were printed immediately. */
function run(command: string, { isParallel = false } = {}): Promise<{ isSuccess: boolean; output: string }> {
  const child = spawn(command, { shell: true, stdio: 'pipe' });
  let output = '';
  for (const stream of [child.stdout, child.stderr])
    stream.setEncoding('utf8').on('data', (part: string) => {
      output += part;
      if (!isParallel) process.stdout.write(part);
    });
  return new Promise((resolve) => child.on('close', (code) => resolve({ isSuccess: code === 0, output })));
}

let passed = 0;
let failed = 0;

async function check(name: string, command: string) {
  const { isSuccess, output } = await run(command, { isParallel: true });
  if (!isSuccess) {
    failed += 1;
    console.error(`\n✗ ${name}\n${output}`);
  }
  return isSuccess;
}

async function unitTests() {
  rmSync(UNIT_REPORT, { force: true });
  const { isSuccess } = await run(`vitest run --reporter=default --reporter=json --outputFile.json=${UNIT_REPORT}`);
  // A crashed run writes no report.
  const report = existsSync(UNIT_REPORT) ? JSON.parse(readFileSync(UNIT_REPORT, 'utf8')) : {};
  passed += report.numPassedTests ?? 0;
  failed += report.numFailedTests || Number(!isSuccess);
}

async function journeys() {
  const { output } = await run('tsx tests/harness/run.ts');
  const [, passes, failures] = /(\d+) passed, (\d+) failed\s*$/.exec(output) ?? [];
  passed += Number(passes ?? 0);
  failed += Number(failures ?? 1);
}

const [isBuilt] = await Promise.all([
  check('build', 'vite build --logLevel warn'),
  check('types', 'tsc'),
  check('style', 'biome check'),
  check('unused code', 'knip'),
]);
// Not in parallel: both use all cores.
await unitTests();
if (isBuilt) await journeys();
else console.error('\nThe journeys were skipped, because the build has failed.');
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
