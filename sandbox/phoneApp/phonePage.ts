/**
 * Page that shows the app in a phone frame on desktop computers, with controls for links, push messages and updates.
 */
export const phonePage = `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <title>Dunmore To Go</title>
    <link rel="icon" href="/icon.svg" />
    <style>
      body { display: flex; gap: 48px; justify-content: center; align-items: center; height: 100vh; margin: 0; background: #e4e8ec; color: #1a2227; font: 16px/1.5 system-ui, sans-serif; }
      iframe { flex: none; width: 390px; height: 844px; border: 12px solid #111; border-radius: 60px; background: #fff; zoom: min(1, calc(96vh / 868px)); }
      form { display: grid; gap: 12px; width: 17rem; }
      label { display: grid; }
      input, select, button { min-height: 40px; padding: 0 12px; border: 1px solid #9aa5af; border-radius: 8px; background: #fff; font: inherit; }
    </style>
  </head>
  <body>
    <iframe title="The app" allow="geolocation; clipboard-write"></iframe>
    <form>
      <label>Phone<select name="os"><option value="ios">iPhone</option><option value="android">Android</option></select></label>
      <label>App<select name="shell"><option value="newer">Newer shell</option><option value="older">Older shell</option><option value="none">None: the browser</option></select></label>
      <label>A link in a mail<input name="link" value="https://www.dunmore.example/shop/flyer" /></label>
      <button name="openLink">Open the link</button>
      <button name="openMessage">Open a push message with it</button>
      <button name="startWith">Start the app with it</button>
      <button name="pressBack">Back</button>
      <button name="pause">To another app</button>
      <button name="resume">And back</button>
      <button name="update">A new version is out</button>
    </form>
    <script>
      const KEY = 'phone-settings';
      const frame = document.querySelector('iframe');
      const form = document.querySelector('form');
      const stored = () => JSON.parse(localStorage.getItem(KEY) || '{}');
      const change = (settings) => localStorage.setItem(KEY, JSON.stringify({ ...stored(), ...settings }));
      for (const name of ['os', 'shell']) {
        form[name].value = stored()[name] || form[name].value;
        form[name].onchange = () => {
          change({ [name]: form[name].value });
          frame.contentWindow.location.reload();
        };
      }
      form.onsubmit = (event) => {
        event.preventDefault();
        const { phone, location } = frame.contentWindow;
        const { name } = event.submitter;
        if (name === 'startWith') {
          change({ link: form.link.value });
          location.reload();
        } else if (name === 'update') phone.newVersion = 'v' + Date.now();
        else phone[name](form.link.value);
      };
      // Browsers don't load an iframe with the URL of the page around it: "?app" makes them differ.
      frame.src = '/?app' + (location.hash || '#' + location.pathname + location.search);
    </script>
  </body>
</html>`;
