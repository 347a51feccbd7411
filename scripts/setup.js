// Runs before every command, so that a fresh clone needs nothing but Node. Plain JavaScript: nothing is installed yet.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { ensure } from './ensure.js';

const read = (path) => JSON.parse(readFileSync(path, 'utf8'));
const { engines, dependencies, devDependencies } = read('package.json');

// `^20.19 || >=22.12`: within the first line, or from the second version on.
const { node } = process.versions;
const reaches = (version) => node.localeCompare(version, 'en', { numeric: true }) >= 0;
const [line, newer] = engines.node.split(' || ').map((range) => range.replace(/^\D+/, ''));
if (!reaches(newer) && !(reaches(line) && node.split('.')[0] === line.split('.')[0])) {
  console.error(`灯影三国 needs Node ${engines.node}; this is Node ${node}.`);
  process.exit(1);
}

// The database comes in no other build for Windows. An installation by ARM's Node would have to be made anew.
if (process.platform === 'win32' && process.arch === 'arm64') {
  console.error('灯影三国 needs the x64 build of Node, also on Windows for ARM.');
  process.exit(1);
}

const { packages } = read('package-lock.json');
function isInstalled(folder) {
  try {
    return read(`${folder}/package.json`).version === packages[folder]?.version;
  } catch {
    return false;
  }
}

// npm writes its own list last: without it, an earlier installation was killed.
const isComplete = () =>
  existsSync('node_modules/.package-lock.json') &&
  Object.keys({ ...dependencies, ...devDependencies }).every((name) => isInstalled(`node_modules/${name}`));

await ensure(isComplete, () => {
  console.log('Installing the dependencies...');
  // After Ctrl-C npm still works on for a while. Only then does this command end, so that the next one waits for both.
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.once(signal, () => process.exit(1));
  const install = 'npm ci --include=dev --no-audit --no-fund --loglevel=error';
  // A shell between them would end before npm.
  const command = process.platform === 'win32' ? install : `exec ${install}`;
  process.exitCode = spawnSync(command, { stdio: 'inherit', shell: true }).status ?? 1;
});
