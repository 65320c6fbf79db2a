// Session recording: reports its start and whether texts and inputs are masked.
{
  const { origin } = new URL(document.currentScript.src);
  const body = JSON.stringify({ settings: window._hjSettings, isSuppressed: 'hjSuppress' in document.body.dataset });
  void fetch(`${origin}/recording/start`, { method: 'POST', body, keepalive: true }).catch(() => {});
}
