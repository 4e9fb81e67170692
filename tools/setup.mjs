// Installs what is missing: the npm packages of the lock file and, with --browser, a Chromium for tests.
import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/**
 * Throws when a command fails, which ends the script. Windows needs the shell because npm and npx
 * are command scripts there.
 */
const run = (command, ...args) =>
  execFileSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' });
const stamp = 'node_modules/.setup-stamp';
/**
 * A changed lock file or another Node version changes the hash and so brings a new install.
 */
const wanted = createHash('sha256').update(readFileSync('package-lock.json')).update(process.version).digest('hex');
if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== wanted) {
  run('npm', 'ci', '--no-audit', '--no-fund');
  // Written only after the install: npm ci empties node_modules, and a failed run must leave no
  // valid stamp.
  writeFileSync(stamp, wanted);
}

if (process.argv.includes('--browser')) {
  const onPath = (name) => (process.env.PATH ?? '').split(delimiter).some((folder) => existsSync(join(folder, name)));
  const found =
    process.env.CHROMIUM || ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'].some(onPath);
  if (!found) {
    // Only root can install system packages; getuid doesn't exist on Windows, hence the optional
    // call.
    if (process.getuid?.() === 0 && onPath('apt-get')) {
      run('apt-get', 'update', '-q');
      run('apt-get', 'install', '-y', '-q', '--no-install-recommends', 'chromium');
    } else {
      run('npx', 'playwright', 'install', 'chromium');
    }
  }
}
