import type { ClientConfig } from '../../shell/config/config';
import { AppPlugin, CodePushPlugin } from '../device/plugins';
import { deviceReady, shell } from '../device/shell';

/** When a downloaded update becomes active. */
const INSTALL_MODE = { immediate: 0, onNextRestart: 1 };

/** Installs code updates at the start and whenever the app returns to the foreground. */
export function syncCodePush({ env }: Pick<ClientConfig, 'env'>) {
  const options = env.mode === 'prod' ? {} : { installMode: INSTALL_MODE.immediate };
  const sync = () => CodePushPlugin.sync(options).catch(() => {});
  void sync();
  AppPlugin.addListener('appStateChange', ({ isActive }) => void (isActive && sync())).catch(() => {});
}

/** `syncCodePush` for the older shell. */
export function checkForUpdates() {
  let isChecking = false;
  const end = () => {
    isChecking = false;
  };
  function check() {
    if (!shell.codePush || isChecking) return;
    isChecking = true;
    const install = { installMode: INSTALL_MODE.onNextRestart };
    shell.codePush.checkForUpdate((found) => {
      if (found) found.download((update) => update.install(end, end, install), end);
      else end();
    }, end);
  }
  deviceReady().then(check);
  document.addEventListener('resume', check);
}
