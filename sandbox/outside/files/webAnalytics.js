// Web analytics. Commands called before the script was loaded are queued in `ga.q`.
{
  const { origin } = new URL(document.currentScript.src);
  const queuedCommands = window.ga?.q ?? [];
  window.ga = (...command) =>
    void fetch(`${origin}/webAnalytics/command`, {
      method: 'POST',
      body: JSON.stringify(command),
      keepalive: true,
    }).catch(() => {});
  for (const command of queuedCommands) window.ga(...command);
}
