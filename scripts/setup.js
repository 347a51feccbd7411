// Runs before every command, so that a fresh clone needs nothing but Node. Plain JavaScript: nothing is installed yet.
import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';

const read = (path) => JSON.parse(readFileSync(path, 'utf8'));
const { engines, dependencies, devDependencies } = read('package.json');

const oldest = engines.node.replace('>=', '');
if (process.versions.node.localeCompare(oldest, 'en', { numeric: true }) < 0) {
  console.error(`灯影三国 needs Node ${oldest} or later; this is Node ${process.versions.node}.`);
  process.exit(1);
}

const { packages } = read('package-lock.json');
function isInstalled(folder) {
  try {
    return read(`${folder}/package.json`).version === packages[folder]?.version;
  } catch {
    // Missing, or cut short when an earlier installation was killed.
    return false;
  }
}

if (!Object.keys({ ...dependencies, ...devDependencies }).every((name) => isInstalled(`node_modules/${name}`))) {
  console.log('Installing the dependencies...');
  const install = 'npm ci --include=dev --no-audit --no-fund --loglevel=error';
  process.exit(spawnSync(install, { stdio: 'inherit', shell: true }).status ?? 1);
}
