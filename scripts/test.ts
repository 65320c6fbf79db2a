// All that has to hold before a change goes in: types, style, unit tests, the build, and the journeys on the built shop.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';

const UNIT_REPORT = 'test-results/units.json';

/** What a tool says shows when it has ended, so that those that run side by side don't mix. */
function run(command: string): Promise<{ isGood: boolean; output: string }> {
  const tool = spawn('npx', ['--no', ...command.split(' ')], { stdio: 'pipe' });
  let output = '';
  for (const stream of [tool.stdout, tool.stderr]) stream?.on('data', (part) => (output += part));
  return new Promise((resolve) => tool.on('close', (code) => resolve({ isGood: code === 0, output })));
}

let passed = 0;
let failed = 0;

async function check(name: string, command: string) {
  const { isGood, output } = await run(command);
  if (isGood) return;
  failed += 1;
  console.error(`\n✗ ${name}\n${output}`);
}

async function unitTests() {
  rmSync(UNIT_REPORT, { force: true });
  const { isGood, output } = await run(
    `vitest run --reporter=default --reporter=json --outputFile.json=${UNIT_REPORT}`,
  );
  console.log(output);
  // A run that breaks off leaves no report.
  const report = existsSync(UNIT_REPORT) ? JSON.parse(readFileSync(UNIT_REPORT, 'utf8')) : {};
  passed += report.numPassedTests ?? 0;
  failed += report.numFailedTests || Number(!isGood);
}

async function journeys() {
  const { output } = await run('tsx tests/harness/run.ts');
  const [, good, bad] = /(\d+) passed, (\d+) failed\s*$/.exec(output) ?? [];
  console.log(output);
  passed += Number(good ?? 0);
  failed += Number(bad ?? 1);
}

await Promise.all([check('types', 'tsc'), check('style', 'biome check'), check('build', 'vite build --logLevel warn')]);
// One after the other: each of them keeps the whole machine busy.
await unitTests();
await journeys();
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
