import type { Services } from '../../shell/services';

const SEVEN_DAYS = 604_800_000;

/** Loads the script of the third-party survey after the page. */
export function loadSurvey({ config }: Services) {
  const { id } = config.qualitricsScript;
  const { survey } = config.outsideHosts;
  if (!id || !survey) return;
  const container = document.createElement('div');
  container.id = id;
  document.body.append(container);
  const addScript = () => {
    if (!isSampled(id)) return;
    const script = document.createElement('script');
    script.src = `${survey}/SIE/?Q_ZID=${encodeURIComponent(id)}`;
    document.body.append(script);
  };
  if (document.readyState === 'complete') addScript();
  else window.addEventListener('load', addScript, { once: true });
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
