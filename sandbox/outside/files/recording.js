// The session recording: says that it has begun, and whether it may see what shoppers read and type.
{
  const { origin } = new URL(document.currentScript.src);
  const body = JSON.stringify({ settings: window._hjSettings, isSuppressed: 'hjSuppress' in document.body.dataset });
  void fetch(`${origin}/recording/start`, { method: 'POST', body, keepalive: true }).catch(() => {});
}
