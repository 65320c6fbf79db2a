/** Adds the globals of the shell to the page and fires `deviceready`. */
export function startApp(globals: Record<string, unknown>) {
  const listen = document.addEventListener;
  const forget = document.removeEventListener;
  const backListeners = new Set<unknown>();
  // Listeners added after `deviceready` are called immediately. The back button goes back in the history unless the app
  // has a `backbutton` listener.
  document.addEventListener = function (this: Document, ...given: [string, EventListener]) {
    const [event, listener] = given;
    if (event === 'backbutton') backListeners.add(listener);
    if (event === 'deviceready') queueMicrotask(() => listener(new Event(event)));
    else listen.apply(this, given);
  } as typeof listen;
  document.removeEventListener = function (this: Document, ...given: [string, EventListener]) {
    backListeners.delete(given[1]);
    forget.apply(this, given);
  } as typeof forget;
  // Removes the properties of missing plug-ins.
  const strip = (record: object): object =>
    Object.fromEntries(Object.entries(record).flatMap(([key, value]) => (value ? [[key, value]] : [])));
  const { cordova = null, ...others } = globals as { cordova?: { plugins: object; plugin: object } };
  const given = strip({
    ...others,
    cordova: cordova && strip({ ...cordova, plugins: strip(cordova.plugins), plugin: strip(cordova.plugin) }),
  });
  Object.assign(window, given);

  return {
    pressBack() {
      if (backListeners.size) document.dispatchEvent(new Event('backbutton'));
      else window.history.back();
    },
    stop() {
      document.addEventListener = listen;
      document.removeEventListener = forget;
      for (const name of Object.keys(given)) Reflect.deleteProperty(window, name);
    },
  };
}
