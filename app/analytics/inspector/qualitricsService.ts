import type { Services } from '../../shell/services';

const SEVEN_DAYS = 604_800_000;

/** Loads the script of the third-party survey. */
export class QualitricsService {
  constructor(private readonly services: Services) {}

  start() {
    const { outsideHosts, qualitricsScript } = this.services.config;
    const { id } = qualitricsScript;
    if (!id || !outsideHosts.survey) return;
    const container = document.createElement('div');
    container.id = id;
    document.body.append(container);
    setTimeout(() => {
      if (document.readyState === 'complete') this.intercept(id);
      else window.addEventListener('load', () => this.intercept(id), { once: true });
    });
  }

  private intercept(id: string) {
    if (!isSampled(id)) return;
    const script = document.createElement('script');
    script.src = `${this.services.config.outsideHosts.survey}/SIE/?Q_ZID=${encodeURIComponent(id)}`;
    document.body.append(script);
  }
}

/**
 * True if the survey may be shown. The survey service's cookie can limit it to a part of the visits: "mode:rate in
 * percent:visit count".
 */
function isSampled(id: string) {
  const name = `QSI_S_${id}`;
  const cookie = document.cookie.split('; ').find((entry) => entry.startsWith(`${name}=`));
  if (!cookie) return true;
  const [mode, rate, count] = cookie.slice(name.length + 1).split(':');
  if (Number(rate) === 100) return true;
  if (mode === 'v') return false;
  if (mode !== 'r') return true;
  if (Number(count) % Math.floor(100 / Number(rate))) return false;
  const expires = new Date(Date.now() + SEVEN_DAYS).toUTCString();
  // biome-ignore lint/suspicious/noDocumentCookie: read back at once, and by the survey service
  document.cookie = `${name}=${mode}:${rate}:${Number(count) + 1}; path=/; expires=${expires}`;
  return true;
}
