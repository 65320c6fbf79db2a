// All checks: types, style, unit tests, build, and journeys on the built shop.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';

const UNIT_REPORT = 'test-results/units.json';

/** Collects the output, so that parallel commands don't mix theirs. */
function run(command: string): Promise<{ isSuccess: boolean; output: string }> {
  const child = spawn('npx', ['--no', ...command.split(' ')], { stdio: 'pipe' });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) stream?.on('data', (part) => (output += part));
  return new Promise((resolve) => child.on('close', (code) => resolve({ isSuccess: code === 0, output })));
}

let passed = 0;
let failed = 0;

async function check(name: string, command: string) {
  const { isSuccess, output } = await run(command);
  if (isSuccess) return;
  failed += 1;
  console.error(`\n✗ ${name}\n${output}`);
}

async function unitTests() {
  rmSync(UNIT_REPORT, { force: true });
  const { isSuccess, output } = await run(
    `vitest run --reporter=default --reporter=json --outputFile.json=${UNIT_REPORT}`,
  );
  console.log(output);
  // A crashed run writes no report.
  const report = existsSync(UNIT_REPORT) ? JSON.parse(readFileSync(UNIT_REPORT, 'utf8')) : {};
  passed += report.numPassedTests ?? 0;
  failed += report.numFailedTests || Number(!isSuccess);
}

async function journeys() {
  const { output } = await run('tsx tests/harness/run.ts');
  const [, passes, failures] = /(\d+) passed, (\d+) failed\s*$/.exec(output) ?? [];
  console.log(output);
  passed += Number(passes ?? 0);
  failed += Number(failures ?? 1);
}

await Promise.all([check('types', 'tsc'), check('style', 'biome check'), check('build', 'vite build --logLevel warn')]);
// Not in parallel: both use all cores.
await unitTests();
await journeys();
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
