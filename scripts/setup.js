// Runs before every command, so that a fresh clone needs nothing but Node. Plain JavaScript, because nothing is
// installed yet.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { ensure } from './ensure.js';

const read = (path) => JSON.parse(readFileSync(path, 'utf8'));
const { engines, dependencies, devDependencies } = read('package.json');

// `^20.19 || >=22.12` allows Node 20 from 20.19 on, and every version from 22.12 on.
const { node } = process.versions;
const reaches = (version) => node.localeCompare(version, 'en', { numeric: true }) >= 0;
const [line, newer] = engines.node.split(' || ').map((range) => range.replace(/^\D+/, ''));
if (!reaches(newer) && !(reaches(line) && node.split('.')[0] === line.split('.')[0])) {
  console.error(`灯影三国 needs Node ${engines.node}; this is Node ${node}.`);
  process.exit(1);
}

// On Windows the database exists only as an x64 build. Stop before an ARM build of Node installs packages that the x64
// build can't use.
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

// npm writes this file last. If it is missing, an earlier installation was interrupted.
const isComplete = () =>
  existsSync('node_modules/.package-lock.json') &&
  Object.keys({ ...dependencies, ...devDependencies }).every((name) => isInstalled(`node_modules/${name}`));

await ensure(isComplete, () => {
  console.log('Installing the dependencies...');
  // After Ctrl-C npm goes on working for a while. With this handler, the process exits only after npm does, so the next
  // command waits until nobody is installing any more.
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.once(signal, () => process.exit(1));
  const install = 'npm ci --include=dev --no-audit --no-fund --loglevel=error';
  // A signal such as SIGTERM would end a shell at once, while npm goes on. So `exec` replaces the shell with npm.
  const command = process.platform === 'win32' ? install : `exec ${install}`;
  process.exitCode = spawnSync(command, { stdio: 'inherit', shell: true }).status ?? 1;
});
